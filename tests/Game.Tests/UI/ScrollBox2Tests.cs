/*
 * Checks a scrolling list that shows many records through few row objects. Open builds the list
 * and the row template from JSON, Records makes numbered entries, and Shown reads back which
 * numbers the present rows carry from top to bottom. In the default list each plain entry is 80
 * high in a view of 400, so five fit and a sixth row stands ready; most expected numbers follow
 * from that. Open has to come first in each test, as it sets m_List and m_Row.
 */
using Ironvale.Engine.Tests;

namespace Ironvale.Game.Tests;

public sealed class ScrollBox2Tests : CanvasTest
{
    private const string ROW = """{ "template": "Row", "rect": { "size": [10, 10] }, "components": [ { "type": "ListRow" } ] }""";

    private ScrollBox2 m_List = null!;
    private Template m_Row = null!;

    /// <summary>
    /// Yields the row objects that exist at the moment, not the entries, and is evaluated anew at
    /// each use.
    /// </summary>
    private IEnumerable<ListRow> Rows => m_List.ScrollRect.Content!.Object.GetAllBelow<ListRow>();

    [Theory]
    [InlineData("Vertical", 3, "5,5|5,95|5,185", 10, 280)]
    [InlineData("Horizontal", 3, "5,5|315,5|625,5", 940, 10)]
    [InlineData("Grid", 3, "5,5|315,5|5,95", 620, 180)]
    [InlineData("Grid", 1, "5,5", 310, 90)]
    [InlineData("Vertical", 0, "", 10, 10)]
    [InlineData("Grid", 0, "", 10, 10)]
    public void Entries_are_laid_out_in_sequence(string layout, int count, string places, float width, float height)
    {
        Open($$"""{ "type": "ScrollBox2", "ContentSize": [300, 80], "Spacing": [10, 10], "Padding": [5, 5, 5, 5], "Layout": "{{layout}}" }""", 1000, 600);
        m_List.AddItems(Records(count), m_Row);
        // Turns the centre of a row into its upper left corner, with Y counted downwards: half of
        // 300 by 80 is 150 and 40, so a centre at 155, -45 becomes 5,5.
        Assert.Equal(
            places, string.Join(
                '|', Rows.Select(row => (RectTransform)row.Transform).Select(rect => $"{rect.AnchoredPosition.X - 150},{-rect.AnchoredPosition.Y - 40}")));
        // Spacing counts after the last entry too: three vertical entries need 5 + 3 * (80 + 10) +
        // 5 = 280. A filled grid counts no padding: two columns of 310 make 620.
        Assert.Equal(new Vector2(width, height), m_List.ContentBoxSize);
    }

    [Fact]
    public void Thousands_of_entries_share_a_handful_of_rows()
    {
        Open();
        m_List.AddItems(Records(10_000), m_Row);
        for (float position = 1; position >= 0; position -= .05f)
        {
            m_List.ScrollRect.Position = new Vector2(0, position);
            Frames();
            Assert.InRange(Rows.Count(), 6, 7);
            // Numbers start at 0 here and so equal the indices, which lets the row be looked up by
            // the number it shows.
            Assert.All(Rows, row => Assert.Equal(row, m_List.GetListItem<ListRow>(row.Data!.Number)));
        }

        Assert.InRange(m_List.ScrollRect.Content!.ChildCount, 6, 7);
        m_List.ScrollToIndex(5_000);
        Frames();
        Assert.Contains(5_000, Rows.Select(row => row.Data!.Number));
    }

    [Fact]
    public void Hidden_rows_are_released_and_filtered_entries_take_no_space()
    {
        Open();
        m_List.AddItems(Records(5), m_Row);
        m_List.InsertRange(0, Records(5, 100), m_Row);
        Assert.Equal([100, 101, 102, 103, 104, 0], Shown());
        m_List.RemoveAll<ListRecord>(record => record.Number is 100 or 102);
        Assert.Equal([101, 103, 104, 0, 1, 2], Shown());
        m_List.ApplyFilter(data => ((ListRecord)data).Number < 3);
        Assert.Equal([0, 1, 2], Shown());
        // Ten entries less the two removed leave 8. The filter hides five of them without removing
        // them, and the other three take 3 * 80 = 240.
        Assert.Equal((8, 3, 240f), (m_List.GetCount(), m_List.GetFilteredCount(), m_List.ContentBoxSize.Y));
        m_List.Clear();
        Assert.Empty(Shown());
    }

    [Fact]
    public void Records_of_several_kinds_come_in_one_call_each_with_its_size()
    {
        Open();
        m_List.AddItems([new ListRecord(0), new TallRecord(1), new ListRecord(2)], m_Row);
        Assert.Equal([0, 1, 2], Shown());
        Assert.Equal(320, m_List.ContentBoxSize.Y);
        // The heights are 80, 160 and 80, so the centres lie at 40, 80 + 80 = 160 and 240 + 40 =
        // 280.
        Assert.Equal([40f, 160f, 280f], Rows.Select(row => -((RectTransform)row.Transform).AnchoredPosition.Y).Order());
        Assert.Null(m_List.GetData<TallRecord>(0));
    }

    [Fact]
    public void The_centre_entry_is_reported_and_a_sort_keeps_the_scroll_position()
    {
        Open();
        List<int> told = [];
        m_List.onScroll += data => told.Add(((ListRecord)data).Number);
        m_List.AddItems(Records(100), m_Row);
        m_List.ScrollRect.Position = new Vector2(0, 0);
        Frames();
        // Position 0 is the end of the list. The view then covers 7600 to 8000, and its centre at
        // 7800 falls into entry 97, as 7800 / 80 = 97.5. After the reversed sort the same place
        // holds number 2.
        Assert.Equal(97, told[^1]);
        m_List.Sort((one, other) => ((ListRecord)other).Number - ((ListRecord)one).Number);
        Assert.Equal(2, told[^1]);
        Assert.Equal([5, 4, 3, 2, 1, 0], Shown());
    }

    [Fact]
    public void An_animated_sort_refuses_other_changes_and_ends_even_when_the_list_closes()
    {
        Open();
        m_List.AddItems(Records(8), m_Row);
        int done = 0;
        for (int way = 0; way < 2; way++)
        {
            m_List.SortAnimated((one, other) => ((ListRecord)other).Number - ((ListRecord)one).Number, () => done++);
            // Refused while the sort is running, so the count stays at 8. The first round lets the
            // animation end by itself; the second switches the list off, which must report the end
            // at once.
            m_List.RemoveAt(0);
            Frames(2);
            Assert.Equal((8, way), (m_List.GetCount(), done));
            if (way == 0)
                Frames(15);
            else
                m_List.Object.Active = false;
            Assert.Equal(way + 1, done);
        }

        m_List.Object.Active = true;
        m_List.RemoveAt(0);
        Assert.Equal([6, 5, 4, 3, 2, 1], Shown());
    }

    [Fact]
    public void New_rows_drop_in_one_by_one_and_reused_rows_are_reset()
    {
        Open();
        m_List.AddItems(Records(10), m_Row, animated: true);
        Frames(4);
        float[] sizes = [.. Rows.OrderBy(row => row.Data!.Number).Select(row => row.Transform.LocalScale.X)];
        Assert.Equal(sizes.Order(), sizes);
        // Rows start at twice their size and shrink in turn, so after four frames the first is
        // well on its way and the last has not begun.
        Assert.True(sizes[0] < 1.5f && sizes[^1] == 2);
        // Removes the rows in the middle of their animation, so that the next entries would show
        // any scale or transparency left over from it.
        m_List.RemoveAll(_ => true);
        m_List.AddItems(Records(3), m_Row);
        Assert.All(Rows, row => Assert.Equal((1, 1), (row.Transform.LocalScale.X, row.Get<Group>()?.Alpha ?? 1)));
        Frames(30);
        Assert.Empty(Problems);
    }

    private static List<ListRecord> Records(int count, int from = 0) => [.. Enumerable.Range(from, count).Select(number => new ListRecord(number))];

    /// <summary>
    /// Sorts by height on the screen, because the order of reused row objects need not match that
    /// of the entries.
    /// </summary>
    private IEnumerable<int> Shown() => Rows.OrderByDescending(row => row.Transform.Position.Y).Select(row => row.Data!.Number);

    private void Open(string component = """{ "type": "ScrollBox2", "ContentSize": [300, 80] }""", float width = 300, float height = 400)
    {
        // The component types have to be known before the templates that name them are loaded.
        Types.Add(typeof(ScrollBox2).Assembly);
        AssetBundle bundle = TestBundle.Open(
            "lists", ("Row.json", ROW),
            ("List.json", $$"""{ "template": "List", "rect": { "size": [{{width}}, {{height}}] }, "components": [ {{component}} ] }"""));
        m_Row = bundle.Load<Template>("Row")!;
        m_List = World.Copy(bundle.Load<Template>("List")!, Root).Get<ScrollBox2>()!;
        Frames();
    }
}
