namespace Ironvale.Game;

/// <summary>Shows by a coloured rim that a unit is selected, pressed, or meant by a spell.</summary>
public class UnitSelection : Behaviour
{
    private static readonly int s_OutlineColor = Shader.Property("_OutlineColor");
    private static readonly int s_OutlineThickness = Shader.Property("_OutlineThickness");

    private readonly List<Renderer> m_Renderers = [];
    private Material? m_Outline;

    /// <summary>One for each colour from Selected on.</summary>
    [Authored] private ColorSet[] m_Colors = [];
    [Authored] private float m_OutlineThickness = 0.1f;

    public enum HighlightColor
    {
        None = -1,
        Selected,
        Invalid,
        Pressed,
        SpellTargeting_Green,
        SpellTargeting_Blue,
    }

    public HighlightColor Color { get; private set; } = HighlightColor.None;

    protected Unit? Unit { get; private set; }

    protected ColorSet? Colors => m_Colors.ElementAtOrDefault((int)Color);

    public static bool IsPressedColor(HighlightColor color) => color is HighlightColor.Invalid or HighlightColor.Pressed;

    /// <summary>Also colours what belongs to the object.</summary>
    public static void SetColor(SceneObject thing, HighlightColor color)
    {
        if (thing.Get<UnitSelection>() is not { } selection)
            return;
        selection.SetColor(color);
        foreach (Unit? addOn in thing.Get<BuildingAddOnBehaviour>()?.GetBuildings() ?? [])
        {
            if (addOn.Exists())
                SetColor(addOn.Object, color);
        }
    }

    public Unit? GetUnit() => Unit;

    public virtual void InitializeMSG(Unit unit) => Unit = unit;

    public virtual void SetColor(HighlightColor color)
    {
        if (color == Color)
            return;
        bool wasSelected = Color != HighlightColor.None;
        Color = color;
        if (wasSelected != (color != HighlightColor.None))
            Selected(!wasSelected);
        if (Colors is { } colors)
            m_Outline?.SetColor(s_OutlineColor, colors.m_OutlineColor);
    }

    protected virtual void Selected(bool selected)
    {
        if (!selected)
        {
            foreach (Renderer renderer in m_Renderers.Where(static renderer => renderer.Exists()))
                renderer.SharedMaterials = renderer.SharedMaterials[..^1];
            m_Renderers.Clear();
            return;
        }

        m_Outline ??= new Material("Brask/Standard/Outline");
        m_Outline.SetFloat(s_OutlineThickness, m_OutlineThickness);
        foreach (Renderer renderer in Object.GetAllBelow<SkinnedRenderer>())
        {
            renderer.SharedMaterials = [.. renderer.SharedMaterials, m_Outline];
            m_Renderers.Add(renderer);
        }
    }

    public sealed class ColorSet
    {
        public Color m_OutlineColor = Engine.Color.White;

        /// <summary>Of the arrows round a building.</summary>
        public Color m_ArrowColor = Engine.Color.White;
    }
}
