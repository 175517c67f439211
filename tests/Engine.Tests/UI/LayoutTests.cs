/*
 * Checks where anchors, rows, columns, grids and fitted content put their rectangles. The tests
 * build small trees with Box, let frames pass so that the layout settles, and compare screen
 * rectangles or the short text that Places makes of a row. Y grows upwards, so the first line of a
 * grid has the greatest Y.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class LayoutTests : UiTest
{
    [Fact]
    public void Rectangles_follow_the_window()
    {
        Root.Object.Add<CanvasScaler>();
        RectTransform corner = Box(Root, "Corner", -10, -20, 100, 50), band = Box(Root, "Band", 0, 0, 0, 0);
        // Ties the box to the upper right corner. At 2160 by 1440 the scaler doubles all units, so
        // the margins of 10 and 20 become 20 and 40, and the size 200 by 100.
        corner.AnchorMin = corner.AnchorMax = corner.Pivot = Vector2.One;
        // Stretches the band along the lower edge with 30 units free at either end: 2160 - 2 * 60
        // = 2040 pixels at double scale.
        band.AnchorMax = new Vector2(1, 0);
        band.OffsetMin = new Vector2(30, 0);
        band.OffsetMax = new Vector2(-30, 40);
        Display.Resize(2160, 1440);
        Frames();
        Assert.Equal(new Rect(2160 - 20 - 200, 1440 - 40 - 100, 200, 100), corner.ScreenRect);
        Assert.Equal(new Rect(60, 0, 2040, 80), band.ScreenRect);
        Rect heard = default;
        // Reads the rectangle inside the event, with no frame in between, so the new scale must
        // already apply when Changed is raised.
        Display.Changed += () => heard = corner.ScreenRect;
        Display.Resize(1280, 720);
        Assert.Equal(new Rect(1280 - 10 - 100, 720 - 20 - 50, 100, 50), heard);
    }

    [Fact]
    public void A_minimised_window_of_zero_size_leaves_the_layout_unchanged()
    {
        Root.Object.Add<CanvasScaler>();
        RectTransform row = Box(Root, "Row", 0, 0, 400, 40);
        Add<Row>(row);
        Box(row, "Part", 0, 0, 100, 10);
        string before = Places(row);
        Display.Resize(0, 0);
        // Runs the layout at zero size, so that any harm done by it would show in the later
        // comparison.
        Frames();
        Display.Resize(1000, 600);
        Assert.Equal(before, Places(row));
    }

    [Theory]
    [InlineData(300, "0:100 110:100", "what they want, at the start")]
    [InlineData(160, "0:75 85:75", "both squeezed by the same share")]
    [InlineData(90, "0:50 60:50", "never less than the least")]
    public void A_row_distributes_its_width(float width, string expected, string because)
    {
        RectTransform row = Box(Root, "Row", 0, 0, width, 40);
        // At 160, the spacing leaves 150 for two children that want 100 each; both give up 25, and
        // the second starts at 75 + 10 = 85. At 90 each would get 40, so the minimum of 50 holds
        // and the row overflows.
        Add<Row>(row).Spacing = 10;
        for (int i = 0; i < 2; i++)
        {
            var entry = Add<LayoutEntry>(Box(row, "Part", 0, 0, 10, 10));
            entry.Minimum = new Vector2(50, 0);
            entry.Preferred = new Vector2(100, 0);
        }

        Assert.True(expected == Places(row), because);
    }

    [Fact]
    public void Leftover_space_goes_to_flexible_children_and_inactive_ones_are_skipped()
    {
        RectTransform row = Box(Root, "Row", 0, 0, 400, 40);
        Add<Row>(row);
        Box(row, "Fixed", 0, 0, 100, 10);
        // The flexible child takes what the others leave: 400 - 100 - 100 = 200, and 300 once
        // "Hidden" is inactive and takes no space.
        Add<LayoutEntry>(Box(row, "Rest", 0, 0, 50, 10)).Flexible = Vector2.One;
        SceneObject hidden = Box(row, "Hidden", 0, 0, 100, 10).Object;
        Assert.Equal("0:100 100:200 300:100", Places(row));
        hidden.Active = false;
        Assert.Equal("0:100 100:300", Places(row));
    }

    [Fact]
    public void A_column_grows_with_its_texts()
    {
        RectTransform column = Box(Root, "Column", 0, 0, 200, 10);
        Add<Column>(column).Padding = new Vector4(10, 10, 10, 10);
        Add<FitContent>(column);
        var text = Add<Text>(Box(column, "Text", 0, 0, 10, 10));
        text.Wrap = true;
        text.Value = "one";
        Frames();
        float one = column.Size.Y;
        text.Value = "a text that needs some more lines than the one it had before, in a narrow column";
        Frames();
        // Both heights include 20 of padding. Without it, their ratio is the number of lines, and
        // the range allows for differences in text width.
        float lines = MathF.Round((column.Size.Y - 20) / (one - 20));
        Assert.InRange(lines, 3, 5);
        Assert.Equal(180, text.Rect.Size.X);
    }

    [Theory]
    [InlineData(Align.UpperLeft, false, 110, 0)]
    [InlineData(Align.Upper, false, 130, 75)]
    [InlineData(Align.UpperLeft, true, 150, 0)]
    public void A_grid_fills_line_by_line_from_above(Align align, bool spread, float second, float third)
    {
        RectTransform grid = Box(Root, "Grid", 0, 0, 250, 300);
        var layout = Add<Grid>(grid);
        // Two cells and a gap take 210 of the 250, so the third cell wraps to Y = 300 - 50 - 20 -
        // 50 = 180. Upper centres each line by itself, with 20 free beside the first and 75 beside
        // the second; Spread widens the gap from 10 to 50.
        layout.Cell = new Vector2(100, 50);
        layout.Spacing = new Vector2(10, 20);
        layout.Align = align;
        layout.Spread = spread;
        for (int i = 0; i < 3; i++)
            Box(grid, "Cell", 0, 0, 1, 1);
        Frames();
        Assert.Equal(new Rect(second, 250, 100, 50), ((RectTransform)grid.Child(1)).ScreenRect);
        Assert.Equal(new Rect(third, 180, 100, 50), ((RectTransform)grid.Child(2)).ScreenRect);
    }

    [Theory]
    [InlineData(1, 100)]
    [InlineData(4, 0)]
    public void A_row_shorter_than_its_scroll_view_is_centred(int cells, float first)
    {
        RectTransform row = Box(Box(Root, "Window", 0, 0, 300, 50), "Row", 0, 0, 10, 50);
        Add<Row>(row).Align = Align.Center;
        var fit = Add<FitContent>(row);
        fit.Horizontal = true;
        fit.Vertical = false;
        // Keeps the row at least as wide as its parent, so one cell is centred at (300 - 100) / 2
        // = 100. Four cells need 400, the row grows beyond the parent and the first cell starts at
        // 0.
        fit.FillParent = true;
        for (int i = 0; i < cells; i++)
            Add<LayoutEntry>(Box(row, "Cell", 0, 0, 1, 1)).Preferred = new Vector2(100, 50);
        Frames();
        Assert.Equal(first, ((RectTransform)row.Child(0)).ScreenRect.X - row.ScreenRect.X);
    }

    /// <summary>
    /// Lets the layout settle, then writes each active child as "x:width" in rounded screen pixels,
    /// such as "0:75 85:75".
    /// </summary>
    private static string Places(RectTransform row)
    {
        Frames();
        return string.Join(' ', row.Children.Where(child => child.Object.Active)
            .Select(child => ((RectTransform)child).ScreenRect).Select(place => $"{MathF.Round(place.X)}:{MathF.Round(place.Width)}"));
    }
}
