/*
 * Turns the canvas trees into one flat list of elements and draws it in three slices. Update
 * settles the layout, sorts the separate canvases and walks each tree, passing the inherited state
 * down by value. Two indices noted during the walk split the list into what lies behind the world,
 * in it and over it. The draw methods hand these slices to the shared StageBatches, so they show
 * the state of the last Update.
 */
namespace Ironvale.Engine;

/// <summary>
/// All currently visible UI elements, back to front. Built once per frame after layout, and used for both drawing and hit testing.
/// </summary>
internal static class Stage
{
    private static readonly List<StageElement> s_Elements = [];
    private static readonly List<Canvas> s_Canvases = [];
    private static readonly StageBatches s_Batches = new();
    private static readonly Comparison<Canvas> s_ByOrder = Compare;
    /// <summary>
    /// With 3 elements behind the world, 5 in it and 4 over it, these are 3 and 8. Equal values
    /// mean that no element lies in the world.
    /// </summary>
    private static int s_FirstInWorld, s_FirstOverlay;

    public static IReadOnlyList<StageElement> Elements => s_Elements;

    /// <summary>Runs layout, then collects the elements of all canvases.</summary>
    public static void Update()
    {
        Canvas.FitAll();
        LayoutPass.Run();
        // If settling marks no layout, the second run below ends at once.
        ScrollView.SettleAll();

        // Lists may have filled their viewports with new rows.
        LayoutPass.Run();
        Sort();
        int letters = GlyphAtlas.Generation;
        Collect();

        // The glyph atlas overflowed and was reset, so texts built earlier still refer to the old one.
        if (letters != GlyphAtlas.Generation)
            Collect();
    }

    private static void Collect()
    {
        s_Elements.Clear();
        s_FirstInWorld = s_FirstOverlay = 0;
        foreach (Canvas canvas in s_Canvases)
        {
            if (canvas.IsVisible)
                Visit(canvas.Rect, Begin(canvas));
            // A canvas behind the world moves both limits, so the world slice stays empty until a
            // world canvas adds to it. This relies on the order that Sort establishes.
            if (canvas.IsBehindWorld)
                s_FirstInWorld = s_FirstOverlay = s_Elements.Count;
            else if (canvas.Root.Mode == CanvasMode.World)
                s_FirstOverlay = s_Elements.Count;
        }
    }

    /// <summary>Draws what lies between the world and its canvases, over the whole window.</summary>
    public static void DrawBehindWorld()
    {
        if (s_FirstInWorld == 0)
            return;
        Batch.UseScreen();
        s_Batches.Draw(s_Elements, 0, s_FirstInWorld, null);
        Batch.Flush();
    }

    /// <summary>Draws the world-space canvases for a camera.</summary>
    public static void DrawWorld(Camera camera)
    {
        if (s_FirstOverlay == s_FirstInWorld)
            return;
        Batch.Use(camera.View.Matrix);
        // An element is drawn only for the camera that its canvas names, so the same slice serves
        // several cameras.
        s_Batches.Draw(s_Elements, s_FirstInWorld, s_FirstOverlay, element => element.State.Canvas.SeenBy == camera);
        Batch.Flush();
    }

    public static void DrawScreen()
    {
        s_Batches.Draw(s_Elements, s_FirstOverlay, s_Elements.Count, null);
        Focus.DrawRing();
    }

    public static void Reset()
    {
        s_Elements.Clear();
        s_Canvases.Clear();
    }

    private static void Sort()
    {
        s_Canvases.Clear();
        for (int i = 0; i < Canvas.All.Count; i++)
        {
            // Other canvases need no entry, because Visit reaches them through their parents.
            if (Canvas.All[i].IsSeparate)
                s_Canvases.Add(Canvas.All[i]);
        }

        // A stable sort, so that equal canvases keep their order.
        for (int i = 1; i < s_Canvases.Count; i++)
        {
            Canvas canvas = s_Canvases[i];
            int place = i;
            // Only strictly greater canvases move up. Sorting orders 1, 2, 1 become 1, 1, 2, with
            // the first 1 still in front.
            for (; place > 0 && s_ByOrder(s_Canvases[place - 1], canvas) > 0; place--)
                s_Canvases[place] = s_Canvases[place - 1];
            s_Canvases[place] = canvas;
        }
    }

    private static int Compare(Canvas a, Canvas b)
    {
        // The operands are swapped in both comparisons, so canvases behind the world and higher
        // mode values come first. The sorting order ascends, which draws higher ones later and
        // thus on top.
        int places = b.IsBehindWorld.CompareTo(a.IsBehindWorld), modes = b.Root.Mode - a.Root.Mode;
        return places != 0 ? places : modes != 0 ? modes : a.SortingOrder.CompareTo(b.SortingOrder);
    }

    /// <summary>A nested canvas still inherits from the groups above it.</summary>
    private static StageState Begin(Canvas canvas)
    {
        var state = new StageState(canvas, canvas.ScaleFactor);
        // Products don't depend on the order, so walking upward gives the same alpha as walking
        // down. Clip, mask shape, shift and the disabled flag of ancestors are not picked up here.
        for (Transform? above = canvas.Transform.Parent; above != null; above = above.Parent)
        {
            if (above is RectTransform { Group: { } group })
                state = Under(state, group);
        }

        return state;
    }

    private static StageState Under(StageState state, Group group) => state with
    {
        Alpha = state.Alpha * group.Alpha,
        TakesTouches = state.TakesTouches && group.BlocksTouches,
    };

    private static void Visit(RectTransform rect, StageState state)
    {
        // A separate canvas is visited from Collect with a state of its own, so entering it here
        // would add its elements twice. The last condition lets the canvas through that this walk
        // began with.
        if (!rect.Object.ActiveInTree || (rect.OwnCanvas is { IsSeparate: true } other && other != state.Canvas))
            return;
        if (rect.Group is { } group)
            state = Under(state, group);
        // The graphic is added before its own mask and control change the state, so these affect
        // only the descendants: a pressed button moves its label but not its background.
        if (rect.Graphic is { } graphic && rect.Mask is not { ShowsImage: false })
            Add(graphic, state);
        if (rect.Mask is { } mask)
            state = Cut(state, rect, mask);
        if (rect.Control is { } control)
            state = state with { IsDisabled = state.IsDisabled || !control.IsUsable, Shift = state.Shift - new Vector2(0, control.Sink * state.Scale) };
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.Child(i) is RectTransform child)
                Visit(child, state);
        }
    }

    private static void Add(Graphic graphic, StageState state)
    {
        Matrix4x4 matrix = graphic.Transform.Matrix;
        float scale = state.Canvas.Root.Mode == CanvasMode.World ? state.Scale : graphic.SharpScale(matrix, state.Scale);
        graphic.Refresh(scale);
        // The shift and the snapping change a local copy of the matrix, and must precede Cover so
        // that the bounds match what is drawn.
        matrix.M41 += state.Shift.X;
        matrix.M42 += state.Shift.Y;
        if (graphic.IsSharp)
            SnapToPixels(ref matrix, graphic.Rect.Rect, scale);
        var element = new StageElement(graphic, state, matrix, Cover(graphic.Mesh.Bounds, matrix, state.Canvas));
        if (element.IsVisible)
            graphic.Texture?.Prepare();
        // Invisible elements are kept as well, since IsHit doesn't ask for visibility.
        s_Elements.Add(element);
    }

    /// <summary>Glyphs are rasterized for one exact size; when drawn at that size, their rectangle is snapped to whole pixels.</summary>
    private static void SnapToPixels(ref Matrix4x4 matrix, Rect rect, float scale)
    {
        if (MathF.Abs(matrix.M11 - scale) > .001f || matrix.M12 != 0)
            return;
        // The corner is rounded, not the origin: with an origin at 10.3, a rectangle starting at
        // -4.5 and scale 1, the corner moves from 5.8 to 6 and the origin to 10.5.
        float x = matrix.M41 + rect.X * scale, y = matrix.M42 + rect.Y * scale;
        matrix.M41 += MathF.Round(x) - x;
        matrix.M42 += MathF.Round(y) - y;
    }

    private static Rect Cover(Rect bounds, Matrix4x4 matrix, Canvas canvas)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < 4; i++)
        {
            // The corners come in the order bottom left, bottom right, top left, top right. All
            // four are needed, because a rotated rectangle can have its extremes at any of them.
            var corner = new Vector3(i % 2 == 0 ? bounds.X : bounds.Right, i < 2 ? bounds.Y : bounds.Top, 0);
            Vector2 pixel = canvas.ToScreen(Vector3.Transform(corner, matrix));
            min = Vector2.Min(min, pixel);
            max = Vector2.Max(max, pixel);
        }

        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    private static StageState Cut(StageState state, RectTransform rect, Mask mask)
    {
        Rect place = rect.ScreenRect;
        Vector4 padding = mask.Padding * state.Scale;
        var inner = new Rect(place.X + padding.X, place.Y + padding.Y, place.Width - padding.X - padding.Z, place.Height - padding.Y - padding.W);
        // Clips intersect, so a nested mask can only narrow the area. Shapes don't combine: the
        // innermost one replaces the outer, and it spans the rectangle without padding.
        return state with { Clip = state.Clip.Intersect(inner), Shape = mask.Shape is { } shape ? (shape, place) : state.Shape };
    }
}
