namespace Ironvale.Game;

/// <summary>Draws a coloured outline around a unit that is selected, pressed or targeted by a spell.</summary>
public class UnitSelection : Behaviour
{
    private const string STANDARD_SHADER = "Brask/Standard/Game";

    private static readonly int s_OutlineColor = Shader.Property("_OutlineColor");
    private static readonly int s_OutlineThickness = Shader.Property("_OutlineThickness");
    private static readonly int s_OutlineNormals = Shader.Property("_OutlineNormals");
    private static readonly int s_OutlineDepth = Shader.Property("_OutlineDepth");
    private static readonly int s_OutlineLowest = Shader.Property("_OutlineLowest");
    private static readonly int s_OutlineFoot = Shader.Property("_OutlineFoot");
    private static readonly int s_OutlineFrom = Shader.Property("_OutlineFrom");
    private static readonly int s_OutlineInside = Shader.Property("_OutlineInside");

    /// <summary>A raft is lower than the ground. Its outline is pushed back as if it were so many metres high, or it would cover the deck.</summary>
    private const float RAFT_HEIGHT = .35f;

    private readonly List<(Renderer Renderer, Material Outline)> m_Outlined = [];

    /// <summary>One per highlight colour, starting at Selected.</summary>
    [Authored] private ColorSet[] m_Colors = [];

    /// <summary>Metres.</summary>
    [Authored] private float m_OutlineThickness = 0.13f;

    /// <summary>
    /// Weight of the normals when inflating the outline; the rest pushes away from the centre, which suits sharp corners.
    /// </summary>
    [Authored] private float m_OutlineNormals = 1;

    /// <summary>How far the outline is pushed back, as a fraction of the model's height, so that only the silhouette shows.</summary>
    [Authored] private float m_OutlineDepthPush = 1;

    /// <summary>Metres above the ground up to which the outline also runs along the front.</summary>
    [Authored] private float m_OutlineFoot;

    /// <summary>Metres above the ground from which the outline begins, so that it doesn't cover the disc on which a soldier stands.</summary>
    [Authored] private float m_OutlineFrom;

    public enum HighlightColor
    {
        None = -1,
        Selected,
        Invalid,
        Pressed,
        SpellTargeting_Green,
        SpellTargeting_Blue,
        Endangered,
    }

    public HighlightColor Color { get; private set; } = HighlightColor.None;

    protected Unit? Unit { get; private set; }

    protected ColorSet? Colors => m_Colors.ElementAtOrDefault((int)Color);

    public static bool IsPressedColor(HighlightColor color) => color is HighlightColor.Invalid or HighlightColor.Pressed;

    /// <summary>Also highlights the objects attached to it.</summary>
    public static void SetColor(SceneObject thing, HighlightColor color)
    {
        if (thing.Get<UnitSelection>() is not { } selection)
            return;
        selection.SetColor(color);
        foreach (Passive2 passive in thing.Get<Unit>()?.GetProcessor().GetPassives() ?? [])
        {
            if (passive is HQSlotPassive2 slot && slot.GetSpawnedUnit() is { } gun)
                SetColor(gun.Object, color);
        }
        foreach (Unit? addOn in thing.Get<BuildingAddOnBehaviour>()?.GetBuildings() ?? [])
        {
            if (addOn.Exists())
                SetColor(addOn.Object, color);
        }
    }

    public Unit? GetUnit() => Unit;

    /// <summary>For objects that are not created from a template.</summary>
    internal void SetColors(params (string Outline, ShaderHighlightColor Highlight)[] colors) =>
        m_Colors = [.. colors.Select(static color => new ColorSet { m_OutlineColor = Engine.Color.Parse(color.Outline), m_Highlight = color.Highlight })];

    public virtual void InitializeMSG(Unit unit) => Unit = unit;

    public virtual void SetColor(HighlightColor color)
    {
        if (color == Color)
            return;
        bool wasSelected = Color != HighlightColor.None;
        Color = color;
        if (wasSelected != (color != HighlightColor.None))
            Selected(!wasSelected);
        ShaderAnimationBehaviour.Highlight(Object, Colors?.m_Highlight ?? ShaderHighlightColor.None);
        foreach ((_, Material outline) in m_Outlined)
            outline.SetColor(s_OutlineColor, Colors?.m_OutlineColor ?? Engine.Color.White);
    }

    /// <param name="growth">What is added to the usual width of the outline, as a fraction of it.</param>
    public void Widen(float growth)
    {
        foreach ((_, Material outline) in m_Outlined)
            outline.SetFloat(s_OutlineThickness, m_OutlineThickness * (1 + growth));
    }

    /// <summary>Leaves out what would be drawn on the unit's own floor: the centre and half the size of that floor, in world space.</summary>
    protected void KeepOutlineOff(Vector2 center, Vector2 half)
    {
        foreach ((_, Material outline) in m_Outlined)
            outline.SetVector(s_OutlineInside, new Vector4(center, half.X, half.Y));
    }

    protected virtual void Selected(bool selected)
    {
        foreach ((Renderer renderer, Material outline) in m_Outlined)
        {
            if (renderer.Exists())
                renderer.Materials = [.. renderer.Materials.Where(material => material != outline)];
            World.Destroy(outline);
        }

        m_Outlined.Clear();
        if (!selected)
            return;
        foreach (MeshRenderer renderer in Object.GetAllBelow<MeshRenderer>())
            Outline(renderer);
        foreach (SkinnedRenderer renderer in Object.GetAllBelow<SkinnedRenderer>())
            Outline(renderer);
    }

    /// <summary>
    /// Draws the mesh again, inflated, behind itself. Glass, lights and the like get no outline, and neither does a sign: it is turned to the
    /// camera, so that its outline would cover it.
    /// </summary>
    private void Outline(Renderer renderer)
    {
        if (renderer.Material is not { } material)
        {
            Log.Warning($"{Name} UnitSelection.Selected() Renderer {renderer.Name} has not material");
            return;
        }

        if (material.Shader.Name != STANDARD_SHADER || renderer.Object.GetAbove<InFront>() != null)
            return;
        var outline = new Material("Brask/Standard/Outline");
        outline.SetFloat(s_OutlineThickness, m_OutlineThickness);
        outline.SetFloat(s_OutlineNormals, m_OutlineNormals);
        outline.SetFloat(s_OutlineDepth, m_OutlineDepthPush);
        outline.SetFloat(s_OutlineFoot, m_OutlineFoot);
        outline.SetFloat(s_OutlineFrom, m_OutlineFrom);
        if (Unit is BuildingUnit { Platform: not null })
            outline.SetFloat(s_OutlineLowest, RAFT_HEIGHT);
        renderer.Materials = [.. renderer.Materials, outline];
        m_Outlined.Add((renderer, outline));
    }

    public sealed class ColorSet
    {
        public Color m_OutlineColor = Engine.Color.White;

        /// <summary>The highlight of the model itself.</summary>
        public ShaderHighlightColor m_Highlight;

        /// <summary>The colour of the arrows around a building.</summary>
        public Color m_ArrowColor = Engine.Color.White;
    }
}
