namespace Ironvale.Game.UI;

/// <summary>Fits its rectangle around a building on screen, and keeps the elements above and below it inside the window.</summary>
public sealed class BuildingFrame : Behaviour, IWorldMark
{
    /// <summary>Height that the selection's arrow needs above the roof, in canvas units.</summary>
    private const float HEADROOM = 30;

    /// <summary>Width of the HUD's buttons at both sides of the window, in canvas units.</summary>
    private const float HUD_WIDTH = 110;

    /// <summary>Size of the HUD's rows of buttons in the lower corners, in canvas units; the height is what exceeds the margin.</summary>
    private static readonly Vector2 s_HudCorner = new(312, 66);

    /// <summary>Between the building and its name, in canvas units.</summary>
    private const float HEAD_GAP = 4;

    /// <summary>Between the building and its buttons, in canvas units.</summary>
    private const float FOOT_GAP = 12;

    /// <summary>Height of the HUD at the window's top together with a name below it, in canvas units.</summary>
    private const float HUD_TOP = 164;

    /// <summary>Height of the names and prices below the buttons, in canvas units.</summary>
    private const float LABELS = 64;

    /// <summary>How far raised buttons move aside per unit of height: along the building's lower edge, and at first, so that they don't jump.</summary>
    private const float EDGE_SLOPE = 1.6f, FIRST_SLOPE = 8;

    /// <summary>Half the width of the selection's arrow, in metres.</summary>
    private const float HALF_ARROW = .4f;

    private BuildingUnitPlayerBase? m_Building;
    private Vector3 m_Roof;

    /// <summary>The points that the frame encloses, relative to the building: its corners on the ground and what is highest on the screen.</summary>
    private Vector3[] m_Points = [];

    /// <summary>Minimum size, in canvas units.</summary>
    [Authored] public Vector2 Least { get; private set; } = new(120, 110);

    /// <summary>Space needed by the surrounding elements: left, bottom, right, top.</summary>
    [Authored] public Vector4 Margins { get; private set; }

    /// <summary>Stays on the building when the rest is pushed away from the window's edge. The selection's arrows are drawn inside it.</summary>
    [Authored] public RectTransform? Outline { get; private set; }

    /// <summary>
    /// The name above; below the building if that is at the window's top. Some are wider than the margins, and then stay clear of the HUD by
    /// themselves.
    /// </summary>
    [Authored] public RectTransform? Head { get; private set; }

    /// <summary>Above the name while there is work; without it, the name may be as much higher.</summary>
    [Authored] public RectTransform? Work { get; private set; }

    /// <summary>The buttons below; beside the building's front if there is no room.</summary>
    [Authored] public RectTransform? Foot { get; private set; }

    private RectTransform Rect => (RectTransform)Transform;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public bool HasTarget => m_Building.Exists();

    /// <summary>Where the selection's arrow points.</summary>
    public Vector3 Roof => m_Building.Exists() ? m_Building.Transform.Position + m_Roof : default;

    public void Follow(BuildingUnitPlayerBase? building)
    {
        m_Building = building;
        m_Points = building.Exists() ? [.. FindOutline(building)] : [];
        if (building.Exists() && BraskUtil.GetMainCamera() is { } camera)
            m_Roof = building.FindRoof(camera.Transform, HALF_ARROW);
        AfterFrame();
    }

    /// <summary>Whether the name, or what is written below the buttons, hides a part of the screen.</summary>
    public bool IsTextOver(Rect place) => Object.ActiveInTree && ((Head.Exists() && Head.ScreenRect.Overlaps(place)) || AreLabelsOver(place));

    private bool AreLabelsOver(Rect place)
    {
        if (!Foot.Exists())
            return false;
        Rect buttons = Foot.ScreenRect;
        float height = buttons.Height * LABELS / Foot.Size.Y;
        return new Rect(buttons.X, buttons.Y - height, buttons.Width, height).Overlaps(place);
    }

    private static IEnumerable<Vector3> FindOutline(BuildingUnitPlayerBase building)
    {
        Vector2 half = building.GetDimensions() / 2;
        foreach (float side in (float[])[-1, 1])
        {
            yield return new Vector3(half.X * side, 0, half.Y);
            yield return new Vector3(half.X * side, 0, -half.Y);
        }

        if (BraskUtil.GetMainCamera() is { } camera)
            yield return building.FindTip(camera.Transform.Up);
    }

    protected override void AfterFrame()
    {
        if (!m_Building.Exists() || BraskUtil.GetMainCamera() is not { } camera || Rect.Parent is not RectTransform parent)
            return;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        foreach (Vector3 offset in m_Points)
        {
            Vector3 point = camera.ToScreen(m_Building.Transform.Position + offset);
            if (parent.ToLocal(new Vector2(point.X, point.Y)) is not { } local)
                continue;
            least = Vector2.Min(least, local);
            most = Vector2.Max(most, local);
        }

        Vector3 roof = camera.ToScreen(Roof);
        most.Y = MathF.Max(most.Y, (parent.ToLocal(new Vector2(roof.X, roof.Y))?.Y ?? most.Y) + HEADROOM);
        Vector2 size = Vector2.Max(most - least, Least), middle = (least + most) / 2;
        Vector2 from = parent.Rect.Position + (size / 2) + new Vector2(Margins.X, Margins.Y);
        float unused = Work is { Object.Active: false } ? Work.Size.Y : 0;
        Vector2 to = parent.Rect.Position + parent.Size - (size / 2) - new Vector2(Margins.Z, Margins.W - unused);
        Rect.SizeDelta = size;
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(.5f);
        Vector2 inside = Vector2.Max(Vector2.Min(middle, to), from);
        float halfFoot = (Foot?.Size.X ?? 0) / 2;
        if (inside.X - halfFoot < parent.Rect.X + s_HudCorner.X || inside.X + halfFoot > parent.Rect.Right - s_HudCorner.X)
            inside.Y = MathF.Max(inside.Y, from.Y + s_HudCorner.Y);

        // A name below the building needs no room above it, and would leave a gap over the buttons.
        if (Head.Exists() && unused > 0)
        {
            float belowHud = parent.Rect.Position.Y + parent.Size.Y - HUD_TOP + (size.Y / 2);
            inside.Y = MathF.Max(inside.Y, MathF.Min(middle.Y - Head.Size.Y - (2 * HEAD_GAP), belowHud));
        }

        // Only the buttons are kept above the window's edge, and the name above the buttons.
        float lowest = inside.Y;
        inside.Y = Math.Clamp(middle.Y, lowest - size.Y, lowest);
        PlaceFoot(lowest - inside.Y, inside.X - parent.Rect.Center.X, (parent.Size.X / 2) - s_HudCorner.X);
        Rect.AnchoredPosition = inside - parent.Rect.Center;
        Outline?.AnchoredPosition = middle - inside;
        if (!Head.Exists())
            return;
        float reach = HUD_WIDTH + (Head.Size.X / 2);
        float place = MathF.Max(MathF.Min(inside.X, parent.Rect.Right - reach), parent.Rect.X + reach);
        float roomBelow = middle.Y - inside.Y - Head.Size.Y;
        Head.AnchoredPosition = new Vector2(place - inside.X, roomBelow > 0 ? MathF.Max(roomBelow - HEAD_GAP, 0) - size.Y : HEAD_GAP);
    }

    /// <summary>Raised buttons move towards the window's middle, out of the building's front, but not into the HUD's corners.</summary>
    private void PlaceFoot(float raised, float fromMiddle, float halfRoom)
    {
        if (!Foot.Exists())
            return;
        float halfFoot = Foot.Size.X / 2, most = MathF.Max(MathF.Abs(fromMiddle) + halfRoom - halfFoot, 0);
        float aside = MathF.Min(MathF.Min(raised * FIRST_SLOPE, halfFoot + (raised * EDGE_SLOPE)), most);
        Foot.AnchoredPosition = new Vector2(fromMiddle > 0 ? -aside : aside, raised - FOOT_GAP);
    }
}
