namespace Ironvale.Game;

/// <summary>
/// Shows the world as it was when somebody asked for it, out of focus. The cameras rest meanwhile, so that whatever lies on
/// top moves smoothly.
/// </summary>
public sealed class BlurPostEffect : Behaviour, IImagePass
{
    /// <summary>Two passes of the shader: down the columns, then along the rows.</summary>
    public enum BlurType
    {
        StandardGauss,
        SgxGauss,
    }

    private const int SHRINK_PASS = 0, FIRST_PASS = 1;

    private static readonly int s_Parameter = Shader.Property("_Parameter");

    private static BlurPostEffect? s_Singleton;
    private static int s_RefCount;

    /// <summary>How often the picture is halved first.</summary>
    [Authored] private int m_Downsample = 1;
    [Authored] private float m_BlurSize = 3;
    [Authored] private int m_BlurIterations = 2;
    [Authored] private BlurType m_BlurType;

    private readonly Material m_BlurMaterial = new("Post/Blur");
    private (Camera Camera, int Mask)[] m_Cameras = [];
    private RenderTexture? m_BlurTexture;
    private bool m_Refresh;

    static BlurPostEffect() => Host.OnReset(static () => s_RefCount = 0);

    /// <summary>The world stays out of focus until as many have stopped it.</summary>
    public static void StartBlur()
    {
        s_RefCount++;
        Follow();
    }

    public static void StopBlur()
    {
        s_RefCount--;
        Follow();
    }

    public void ImagePass(RenderTexture from, RenderTexture to)
    {
        if (m_Refresh)
        {
            m_Refresh = false;
            CaptureFrame(from);
            foreach ((Camera camera, _) in m_Cameras)
                camera.Mask = 0;
        }

        Graphics.Blit(m_BlurTexture!, to);
    }

    protected override void WhenCreated()
    {
        if (s_Singleton.Exists())
        {
            World.DestroyNow(Object);
            return;
        }

        s_Singleton = this;
        Follow();
    }

    protected override void WhenEnabled()
    {
        m_Cameras = [.. Object.GetAllBelow<Camera>(inactive: true).Select(static camera => (camera, camera.Mask))];
        m_Refresh = true;
        Display.Changed += LookAgain;
    }

    protected override void WhenDisabled()
    {
        Display.Changed -= LookAgain;
        WakeCameras();
    }

    protected override void WhenDestroyed() => World.DestroyNow(m_BlurTexture);

    private static void Follow()
    {
        if (s_Singleton.Exists())
            s_Singleton.Enabled = s_RefCount > 0;
    }

    private void WakeCameras()
    {
        foreach ((Camera camera, int mask) in m_Cameras)
            camera.Mask = mask;
    }

    /// <summary>The old picture would be squeezed into the window's new shape.</summary>
    private void LookAgain()
    {
        WakeCameras();
        m_Refresh = true;
    }

    private void CaptureFrame(RenderTexture from)
    {
        int width = from.Width >> m_Downsample, height = from.Height >> m_Downsample;
        m_BlurTexture ??= new RenderTexture(width, height, depth: false, name: "RT_Blur");
        m_BlurTexture.Resize(width, height);
        RenderTexture other = RenderTexture.Temporary(width, height);
        float size = m_BlurSize / (1 << m_Downsample);
        int pass = FIRST_PASS + ((int)m_BlurType * 2);
        Graphics.Blit(from, m_BlurTexture, m_BlurMaterial, SHRINK_PASS);
        for (int i = 0; i < m_BlurIterations; i++)
        {
            m_BlurMaterial.SetVector(s_Parameter, new Vector4(size + i, -size - i, 0, 0));
            Graphics.Blit(m_BlurTexture, other, m_BlurMaterial, pass);
            Graphics.Blit(other, m_BlurTexture, m_BlurMaterial, pass + 1);
        }

        RenderTexture.ReturnTemporary(other);
    }
}
