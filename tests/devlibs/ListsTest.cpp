/*
 * Checks how list controls place their items and keep up with changing data. The paging tests show
 * a window of six rows over a longer list and read the rows' data back through callForEach(). The
 * layout tests compare plain coordinates, worked out from item sizes, margins and alignment. Rows
 * learn of their content through setData(), and a row without data reads as -1 in the results.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/controls/list/List.h"
#include "devlibs/dorvanuke/display/layout/Layouts.h"
#include "devlibs/dorvanuke/display/list/ListRenderer.h"
#include "platform/Error.h"
#include "tests/platform/TestRun.h"

using namespace dorvanuke::display;
using platform::Container;
using platform::make;
using platform::Ref;
using platform::Value;
using testing::ElementsAre;

namespace {

QList<double> xs(const QList<Ref<Container>>& items) {
  QList<double> places;
  for (const auto& item : items) places += item->x();
  return places;
}

class Row : public list::ItemController {
 public:
  explicit Row(const list::ItemView& view) : view_(view) {}
  Value data() const override { return data_; }
  void setData(const Value& data) override { data_ = data; }
  list::ItemView view() const override { return view_; }

 private:
  list::ItemView view_;
  Value data_;
};

// Six rows a page, in two columns.
class PagesTest : public TestRun {
 protected:
  // The data: 0, 1, 2 and so on.
  static Value numbers(int count) {
    // A const Value can still be appended to: const protects the handle, not the list behind it.
    const Value list = Value::list();
    for (int i = 0; i < count; ++i) list.append(i);
    return list;
  }
  QList<int> shown() {
    QList<int> items;
    pages->callForEach(
        [&](list::ItemController& row) { items += row.data().isNone() ? -1 : row.data().toInt(); });
    return items;
  }
  // Sends "select" from the row at this place on the page, counted from 0, as a chosen row would.
  void pick(int index) {
    int at = 0;
    pages->callForEach([&](list::ItemController& row) {
      if (at++ == index) row.dispatchEvent("select");
    });
  }

  // Must stay above pages, whose initialiser uses it; members are built in the order of
  // declaration.
  const Ref<Container> holder = make<Container>();
  const Ref<list::PagingListRenderer> pages = make<list::PagingListRenderer>(
      holder, [](const list::ItemView& view) { return make<Row>(view); },
      [] { return box(10, 10); }, make<layout::GridLayout>(100, 50, 2), 6);
};

}  // namespace

TEST_F(PagesTest, ShowTheDataPageByPage) {
  const Ref<Container> next = box(1, 1);
  const Ref<Container> previous = box(1, 1);
  pages->setNextPageBtn(next);
  pages->setPrevPageBtn(previous);
  pages->setData(numbers(4));
  EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3));
  EXPECT_FALSE(next->visible());
  pages->setData(numbers(14));
  EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4, 5));
  // Item 3 falls in the second column of the second row: 1 x 100 and 1 x 50.
  EXPECT_EQ(holder->childAt(3)->x(), 100);
  EXPECT_EQ(holder->childAt(3)->y(), 50);
  EXPECT_TRUE(next->visible());
  EXPECT_FALSE(previous->visible());
  next->dispatchEvent("click");
  next->dispatchEvent("click");
  // Two pages on, the window starts at 12. With 14 entries two rows have data, and the other four
  // stay in place without any.
  EXPECT_THAT(shown(), ElementsAre(12, 13, -1, -1, -1, -1));
  EXPECT_EQ(pages->currentPage(), 3);
  EXPECT_EQ(pages->totalPages(), 3);
  EXPECT_FALSE(next->visible());
  // With fewer data the window moves back to the last six.
  pages->setData(numbers(10));
  // 10 - 6 = 4 is the last start that still fills the page.
  EXPECT_THAT(shown(), ElementsAre(4, 5, 6, 7, 8, 9));
}

TEST_F(PagesTest, FollowChangesOfTheirData) {
  const Value data = numbers(8);
  pages->setData(data);
  // The window may start anywhere, not just at multiples of six.
  pages->pagination()->setStart(2);
  EXPECT_THAT(shown(), ElementsAre(2, 3, 4, 5, 6, 7));
  EXPECT_TRUE(pages->removeData(3));
  EXPECT_FALSE(pages->removeData(99));
  // Changes the list behind the renderer's back; setting the start then brings the rows up to
  // date.
  data.removeAt(0);
  pages->pagination()->setStart(0);
  EXPECT_THAT(shown(), ElementsAre(1, 2, 4, 5, 6, 7));
  pick(1);
  EXPECT_EQ(pages->removeSelectedData().toInt(), 2);
  // Five entries remain, so the sixth row loses its data.
  EXPECT_THAT(shown(), ElementsAre(1, 4, 5, 6, 7, -1));
  pages->insertData(20);
  // 20 took the free sixth row, so 21 lands beyond the window and a next item exists.
  pages->insertData(21);
  EXPECT_THAT(shown(), ElementsAre(1, 4, 5, 6, 7, 20));
  EXPECT_TRUE(pages->pagination()->nextItemAvaible());
}

TEST(RowLayoutTest, AppliesMarginAndAlignment) {
  struct Case {
    QString align;
    QList<double> places;
  };
  // Two items of 100 and a gap of 10 take 210 of the 450. Left starts at 10, centre at (450 - 210)
  // / 2 + 10 = 130, and right at 450 - 210 - 10 = 230.
  for (const Case& row : {Case{"left", {10, 120}}, {"center", {130, 240}}, {"right", {230, 340}}}) {
    const QList<Ref<Container>> items{box(100, 20), box(100, 20)};
    const auto layout = make<layout::ConstantMarginList>(450, 10, row.align, 10);
    for (const auto& item : items) layout->addItem(item);
    EXPECT_EQ(xs(items), row.places) << qPrintable(row.align);
  }
}

TEST(ColumnTest, CentresItsItemsAndFollowsTheirSize) {
  const auto holder = make<Container>();
  const auto column = make<devlib::controls::list::List>(holder);
  column->setVMargin(5);
  const QList<Ref<Container>> items{box(100, 20), box(60, 20), box(80, 20)};
  // While locked, the column leaves new items where they are; unlock() places them together.
  column->lock();
  for (const auto& item : items) column->pushItem(item);
  EXPECT_THAT(xs(items), ElementsAre(0, 0, 0));
  column->unlock();
  // The widest item, 100, sets the middle: (100 - 60) / 2 = 20 and (100 - 80) / 2 = 10.
  EXPECT_THAT(xs(items), ElementsAre(0, 20, 10));
  EXPECT_EQ(items[2]->y(), 50);
  items[0]->graphics().rect(0, 0, 100, 40);
  // Drawing alone does not move the others; the event tells the column. The third item then starts
  // at 40 + 5 + 20 + 5 = 70.
  items[0]->dispatchEvent("resize");
  EXPECT_EQ(items[2]->y(), 70);
  EXPECT_THROW(column->setItemsInRow(0), platform::Error);
  column->removeAll();
  EXPECT_EQ(column->itemsContainer()->childCount(), 0);
}
