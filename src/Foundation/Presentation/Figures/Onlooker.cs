namespace Ironvale.Game;

/// <summary>
/// Draws somebody at home as people in battles are drawn: they look to the player, have a contour and a shade under their feet, and are larger the
/// farther the camera is.
/// </summary>
public sealed class Onlooker : Behaviour
{
    /// <summary>The most that is added to their size, as a fraction of it. They must still fit between doors and walls.</summary>
    private const float GROWTH = .4f;

    private static readonly int s_Color = Shader.Property("_Color");

    private readonly FigureReveal m_Reveal = new();
    private List<SkinnedRenderer> m_Models = [];
    private FigureHead? m_Head;
    private GroundMark m_Shade = null!;
    private float m_Height;
    private Vector3 m_Place;
    private bool m_IsMarked;

    private static Color Paint => new(ViewerPose.BRIGHTNESS, ViewerPose.BRIGHTNESS, ViewerPose.BRIGHTNESS);

    /// <summary>After the camera.</summary>
    public override int Order => 200;

    protected override void WhenStarted()
    {
        m_Models = Object.GetAllBelow<SkinnedRenderer>();
        m_Head = FigureHead.Find(m_Models);
        foreach (SkinnedRenderer model in m_Models)
            model.Material?.SetColor(s_Color, Paint);
        m_Height = m_Models.Select(static model => model.Model?.Whole.Bounds.Size.Y ?? 0).DefaultIfEmpty().Max() * Transform.LocalScale.Y;
        m_Shade = Object.Add<GroundMark>();
        (m_Shade.Style, m_Shade.Color, m_Shade.SortingOrder) = (EffectStyle.Mist, new Color(.10f, .06f, .14f, .4f), 1);
    }

    protected override void AfterFrame()
    {
        UpdateContour();
        bool isWalking = Transform.Position != m_Place;
        m_Place = Transform.Position;
        float heading = ViewerPose.GetHeading(Transform), scale = 1 + GROWTH * ViewerPose.GetFarness();
        m_Reveal.Update(heading, isWalking ? ViewerPose.REVEALED_WALKING : ViewerPose.REVEALED);
        m_Head?.Update(heading, m_Reveal.Turn, m_Reveal.ShowsRight);
        m_Shade.Size = m_Height * ViewerPose.SHADE_SHARE * scale;
        foreach (SkinnedRenderer model in m_Models)
            (model.DrawScale, model.DrawTurn) = (scale, m_Reveal.Turn);
    }

    /// <summary>Contours are drawn only while the GPU has reserves, which the game learns while it runs.</summary>
    private void UpdateContour()
    {
        if (m_IsMarked == Graphics.Supersampling > 1)
            return;
        m_IsMarked = !m_IsMarked;
        if (m_IsMarked)
            FigureMark.Set(m_Models, isEnemy: false);
        else
            m_Models.ForEach(static model => model.Material?.SetColor(s_Color, Paint));
    }
}
