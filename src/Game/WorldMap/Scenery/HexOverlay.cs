namespace Ironvale.Game;

/// <summary>Renders the hexagons from above into a texture, from which the map's shaders read the state of each area.</summary>
public sealed class HexOverlay : Behaviour
{
    public const string LAYER = "Hex";

    /// <summary>From so far away on, the areas' colours grow stronger, and then stay so.</summary>
    private const float CLOSE = .3f, FAR = .8f;

    private static HexOverlay? s_Singleton;

    [Authored] private Camera m_Camera = null!;
    [Authored] private int m_Resolution = 1024;

    private RenderTexture? m_RenderTexture;
    private bool m_UpdateOverlay;

    public static HexOverlay? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Schedules one redraw at the end of the frame.</summary>
    public static void UpdateHexOverlay() => Get()?.m_UpdateOverlay = true;

    public void RenderHexOverlay()
    {
        m_UpdateOverlay = false;
        if (m_RenderTexture == null)
            CreateTexture();
        m_Camera.RenderNow();
    }

    protected override void WhenCreated()
    {
        if (Get() != null)
        {
            World.DestroyNow(Object);
            return;
        }

        s_Singleton = this;
        m_Camera.Enabled = false;
    }

    protected override void AfterFrame()
    {
        Shader.SetGlobal("_MapOverview", Maths.Smooth(CLOSE, FAR, TopDownCameraManager.Get()?.ZoomShare ?? 0));
        if (m_UpdateOverlay)
            RenderHexOverlay();
    }

    protected override void WhenDestroyed() => World.DestroyNow(m_RenderTexture);

    private void CreateTexture()
    {
        World.DestroyNow(m_Camera.Target);
        m_Camera.Target = m_RenderTexture = new RenderTexture(m_Resolution, m_Resolution, name: "Hex overlay");
        m_Camera.Aspect = 1;
        m_Camera.Mask = Layers.Mask(LAYER);
        m_Camera.Clear = CameraClear.Color;
        Shader.SetGlobal("_BraskHexTex", m_RenderTexture);
        Shader.SetGlobal("_BraskHexScale", 1 / (2 * m_Camera.HalfHeight));
    }
}
