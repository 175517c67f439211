/*
 * Checks where UILayout puts its children and how UIFitInsideParent scales a box. MakeLayout
 * builds a 300 wide layout with children of given widths and turns off its automatic update, so
 * that a test can set the rules first and then call ApplyLayout itself. Results are read right
 * after that call, with no frames in between.
 */
using Ironvale.Game.Core.UI;

namespace Ironvale.Game.Tests;

public sealed class LayoutTests : InterfaceTest
{
    /// <summary>Checks the left edges of children in a parent of width 300.</summary>
    [Theory]
    [InlineData(UILayout.Alignment.Horizontal_Left, true, 10, 5, "10 35")]
    [InlineData(UILayout.Alignment.Horizontal_Right, true, 10, 5, "270 235")]
    [InlineData(UILayout.Alignment.Horizontal_Center, true, 0, 10, "120 150")]
    [InlineData(UILayout.Alignment.Horizontal_Left, false, 0, 0, "0 150")]
    [InlineData(UILayout.Alignment.Horizontal_Center, false, 0, 0, "65 210")]
    [InlineData(UILayout.Alignment.Horizontal_Ends, false, 0, 0, "-10 285")]
    [InlineData(UILayout.Alignment.Horizontal_Stretch, true, 0, 0, "0 150")]
    public void Children_are_positioned_by_the_alignment(UILayout.Alignment rule, bool bySize, float padding, float spacing, string expected)
    {
        (UILayout layout, RectTransform[] children) = MakeLayout(20, 30);
        // By size, children are packed: from the left, 10 then 10 + 20 + 5 = 35; from the right,
        // 300 - 10 - 20 = 270 then 270 - 5 - 30 = 235. Otherwise each gets a slot of 150: centred
        // on 75 and 225, the left edges are 65 and 210. Horizontal_Ends centres them on 0 and 300,
        // which gives -10 and 285.
        Set(layout, ("Align", rule), ("SizeBased", bySize), ("Padding", padding), ("Spacing", spacing));
        layout.ApplyLayout();

        // Taking off half of the 300 width relies on a pivot in the middle.
        float left = layout.Transform.Position.X - 150;
        Assert.Equal(expected, string.Join(' ', children.Select(child => Maths.Round(child.GetWorldRect().X - left))));
    }

    [Fact]
    public void Ignored_and_inactive_children_are_skipped()
    {
        (UILayout layout, RectTransform[] children) = MakeLayout(20, 30, 40, 50);
        children[0].Object.Add<UIIgnoreLayout>();
        children[1].Object.Active = false;
        children[2].LocalScale = new Vector3(.5f);
        Set(layout, ("Align", UILayout.Alignment.Horizontal_Left), ("SizeBasedResizing", true), ("Spacing", 5f), ("ReverseOrder", true));
        Vector2 before = children[0].AnchoredPosition;
        layout.ApplyLayout();

        Assert.Equal(before, children[0].AnchoredPosition);
        // 40 at half scale, a spacing of 5 and 50 make 75; the other two children add neither
        // width nor spacing.
        Assert.Equal(75, ((RectTransform)layout.Transform).Size.X);
        Assert.True(children[3].Position.X < children[2].Position.X);
    }

    [Theory]
    [InlineData(200, 50, false, .5f)]
    [InlineData(50, 50, false, 1)]
    [InlineData(50, 50, true, 2)]
    public void Large_things_shrink_into_their_parent(float width, float height, bool allowUpscale, float expected)
    {
        Image frame = Make<Image>(null);
        frame.Rect.SizeDelta = new Vector2(100);
        var fit = Make<UIFitInsideParent>(frame.Transform, ("allowUpscale", allowUpscale));
        ((RectTransform)fit.Transform).SizeDelta = new Vector2(width, height);
        // The tighter side decides: 100 / 200 = .5 against 100 / 50 = 2. A box of 50 by 50 could
        // grow to 2, but stays at 1 unless upscaling is allowed.
        fit.Rescale();

        Assert.Equal(expected, fit.Transform.LocalScale.X, .001f);
    }

    private static (UILayout Layout, RectTransform[] Children) MakeLayout(params float[] widths)
    {
        SceneObject frame = World.CreateRect("Frame");
        ((RectTransform)frame.Transform).SizeDelta = new Vector2(300, 100);
        var layout = Make<UILayout>(frame.Transform, ("AutoUpdateLayout", false));
        ((RectTransform)layout.Transform).SizeDelta = new Vector2(300, 100);
        return (layout, [.. widths.Select(width => MakeChild(layout.Transform, width))]);
    }

    private static RectTransform MakeChild(Transform parent, float width)
    {
        var child = (RectTransform)World.CreateRect("Child", parent).Transform;
        child.SizeDelta = new Vector2(width, 20);
        return child;
    }
}
