namespace Ironvale.Engine;

/// <summary>Finds what a player can't read or click on the screen as it is now: cut or overlapping texts, and covered buttons.</summary>
public static class LayoutAudit
{
    /// <summary>Pixels by which glyphs may reach over an edge.</summary>
    private const float TOLERANCE = 3;

    /// <summary>Two texts may touch by this share of the smaller one.</summary>
    private const float TOUCH = .1f;

    private const float FAINT = .3f;

    /// <summary>The share of the window.</summary>
    private const float LARGE = .3f;

    public static IEnumerable<string> FindFaults()
    {
        List<StageElement> texts = [.. Stage.Elements.Where(static element => element.Graphic is Text { Value.Length: > 0 } && IsSeen(element))];
        return texts.SelectMany(FindFaults).Concat(FindOverlaps(texts)).Concat(FindCovered()).Distinct();
    }

    private static bool IsSeen(StageElement element) =>
        element.IsVisible && element.State.Alpha * element.Graphic.Color.A > FAINT && element.State.Canvas.Root.Mode != CanvasMode.World;

    private static Rect Seen(StageElement element) => element.Bounds.Intersect(element.State.Clip);

    private static IEnumerable<string> FindFaults(StageElement element)
    {
        var text = (Text)element.Graphic;
        if (text.IsClipped())
            yield return $"{Describe(text)} is cut";
        Rect inside = element.Bounds.Intersect(new Rect(0, 0, Display.Width, Display.Height));
        bool mayScroll = element.State.Clip.Width < Display.Width * 2;
        if (!mayScroll && (element.Bounds.Width - inside.Width > TOLERANCE || element.Bounds.Height - inside.Height > TOLERANCE))
            yield return $"{Describe(text)} leaves the window";
    }

    private static IEnumerable<string> FindOverlaps(List<StageElement> texts)
    {
        for (int i = 0; i < texts.Count; i++)
        {
            for (int j = i + 1; j < texts.Count; j++)
            {
                if (texts[i].State.Canvas == texts[j].State.Canvas && Touch(Seen(texts[i]), Seen(texts[j])))
                    yield return $"{Describe((Text)texts[i].Graphic)} overlaps {Describe((Text)texts[j].Graphic)}";
            }
        }
    }

    private static bool Touch(Rect a, Rect b)
    {
        Rect both = a.Intersect(b);
        return both.Width > TOLERANCE && both.Height > TOLERANCE
            && both.Width * both.Height > TOUCH * MathF.Min(a.Width * a.Height, b.Width * b.Height);
    }

    /// <summary>A popup or a large panel covers others on purpose, and things lie on a large ground that can be clicked.</summary>
    private static IEnumerable<string> FindCovered() =>
        from element in Stage.Elements
        where IsSeen(element) && !element.State.IsDisabled
        let control = element.Graphic.Get<Button>()
        where control is { IsUsable: true, IsUncovered: false } && !IsLarge(control.Object)
        let middle = control.Rect.ScreenRect.Center
        where element.State.Clip.Contains(middle)
        let cover = PointerEvents.Find(middle)
        where cover != null && !IsLarge(cover) && cover.Transform is RectTransform { Canvas: { } canvas }
            && (canvas == element.State.Canvas || !HasGround(canvas, middle))
        select $"{control.Object.Path} is covered by {cover.Path}";

    /// <summary>Whether the canvas has a large panel or a veil there.</summary>
    private static bool HasGround(Canvas canvas, Vector2 point) =>
        Stage.Elements.Any(element => element.State.Canvas == canvas && element.IsHit(point) && IsLarge(element.Graphic.Object));

    private static bool IsLarge(SceneObject thing)
    {
        Rect place = ((RectTransform)thing.Transform).ScreenRect;
        return place.Width * place.Height > LARGE * Display.Width * Display.Height;
    }

    private static string Describe(Text text) => $"{text.Object.Path} \"{text.Value}\"";
}
