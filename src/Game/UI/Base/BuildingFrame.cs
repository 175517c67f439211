/*
 * Projects the eight corners of the target's bounding box onto the screen, then sizes and places
 * this rectangle around them, at once in Follow and again in each AfterFrame. Follow stores the
 * box relative to the target's position, so the frame keeps up with movement without collecting
 * renderers again; a new shape or rotation needs another Follow. Without a target, a main camera
 * or a RectTransform as parent, the rectangle stays as it was.
 */
namespace Ironvale.Game.UI;

/// <summary>Lays its rectangle round a building on the screen, and keeps what hangs above and below it inside the window.</summary>
public sealed class BuildingFrame : Behaviour
{
    private SceneObject? m_Thing;
    private Bounds m_Bounds;

    /// <summary>Least size of the frame, in canvas units.</summary>
    [Authored] public Vector2 Least { get; private set; } = new(120, 110);

    /// <summary>Room that the parts around the frame need: left, bottom, right, top.</summary>
    [Authored] public Vector4 Margins { get; private set; }

    private RectTransform Rect => (RectTransform)Transform;

    public bool HasTarget => m_Thing.Exists();

    public void Follow(SceneObject? thing)
    {
        m_Thing = thing;
        if (!thing.Exists())
            return;
        Vector3 place = thing.Transform.Position;
        List<Renderer> renderers = thing.GetAllBelow<Renderer>();
        Bounds all = renderers.Aggregate(Bounds.Empty, static (bounds, renderer) => bounds.With(renderer.Bounds));
        // Without renderers there is nothing to unite, so a box of 2 units a side around the
        // target's position stands in.
        m_Bounds = renderers.Count == 0 ? new Bounds(-Vector3.One, Vector3.One) : new Bounds(all.Min - place, all.Max - place);
        AfterFrame();
    }

    protected override void AfterFrame()
    {
        if (!m_Thing.Exists() || BraskUtil.GetMainCamera() is not { } camera || Rect.Parent is not RectTransform parent)
            return;
        Vector3 place = m_Thing.Transform.Position;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int corner = 0; corner < 8; corner++)
        {
            // The bits of the number choose minimum or maximum on each axis: corner 5 is binary
            // 101 and gives (1, 0, 1).
            var side = new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2);
            Vector3 point = camera.ToScreen(place + m_Bounds.Min + (m_Bounds.Size * side));
            if (parent.ToLocal(new Vector2(point.X, point.Y)) is not { } local)
                continue;
            least = Vector2.Min(least, local);
            most = Vector2.Max(most, local);
        }

        Vector2 size = Vector2.Max(most - least, Least), middle = (least + most) / 2;
        // Limits for the frame's centre: in a parent 1000 wide that starts at −500, a frame 200
        // wide with margins of 50 keeps its x between −350 and 350.
        Vector2 from = parent.Rect.Position + (size / 2) + new Vector2(Margins.X, Margins.Y);
        Vector2 to = parent.Rect.Position + parent.Size - (size / 2) - new Vector2(Margins.Z, Margins.W);
        Rect.SizeDelta = size;
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(.5f);
        // The lower limit is applied last, so it wins where the parent is too small for both. The
        // anchors sit in the parent's middle, hence the subtraction of its centre.
        Rect.AnchoredPosition = Vector2.Max(Vector2.Min(middle, to), from) - parent.Rect.Center;
    }
}
