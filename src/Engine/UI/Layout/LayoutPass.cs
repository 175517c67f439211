namespace Ironvale.Engine;

/// <summary>Rebuilds the layouts whose content has changed: first all widths, then all heights, from the outside in.</summary>
public static class LayoutPass
{
    /// <summary>A layout may invalidate others; this limit stops two from doing so forever.</summary>
    private const int MAX_PASSES = 8;

    private static readonly HashSet<RectTransform> s_Marked = [];
    private static readonly HashSet<RectTransform> s_Roots = [];
    private static bool s_IsArranging;

    /// <summary>Rebuilds one layout now instead of at the end of the frame.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        bool wasArranging = s_IsArranging;
        s_IsArranging = true;
        Arrange(rect, Axis.Horizontal);
        Arrange(rect, Axis.Vertical);
        s_IsArranging = wasArranging;
        s_Marked.Remove(rect);
    }

    /// <summary>Marks the layouts around this rectangle as dirty.</summary>
    internal static void Mark(RectTransform rect)
    {
        if (!s_IsArranging)
            s_Marked.Add(rect);
    }

    /// <summary>Rebuilds all layouts that have changed.</summary>
    public static void Run()
    {
        for (int round = 0; s_Marked.Count > 0 && round < MAX_PASSES; round++)
        {
            s_Roots.Clear();
            foreach (RectTransform rect in s_Marked)
            {
                if (rect.Exists() && rect.Object.ActiveInTree)
                    s_Roots.Add(RootOf(rect));
            }

            s_Marked.Clear();
            foreach (RectTransform root in s_Roots)
                RebuildNow(root);
        }
    }

    internal static void Reset() => s_Marked.Clear();

    /// <summary>The outermost layout connected to the rectangle by an unbroken chain of layouts.</summary>
    private static RectTransform RootOf(RectTransform rect)
    {
        while (rect.Parent is RectTransform parent && IsLayout(parent))
            rect = parent;
        return rect;
    }

    private static bool IsLayout(RectTransform rect) =>
        rect.Object.Get<LayoutGroup>() is { IsRunning: true } || rect.Object.Get<FitContent>() is { IsRunning: true };

    private static void Arrange(RectTransform rect, Axis axis)
    {
        if (!rect.Object.ActiveInTree)
            return;
        if (rect.Object.Get<FitContent>() is { IsRunning: true } fit)
            fit.Arrange(axis);
        if (rect.Object.Get<LayoutGroup>() is { IsRunning: true } group)
            group.Arrange(axis);
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.Child(i) is RectTransform child)
                Arrange(child, axis);
        }
    }
}
