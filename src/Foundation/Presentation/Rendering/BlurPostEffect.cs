/*
 * Counts the requests for blur and lets a single instance follow the count: Follow enables it
 * while the count is above zero. Enabling gathers the cameras and sets m_Refresh; the next
 * ImagePass captures and blurs the frame and pauses the cameras, and later passes show the same
 * texture again. Disabling lets the cameras run. Requests may come before the instance exists, as
 * WhenCreated calls Follow too.
 */
namespace Ironvale.Game;

/// <summary>Shows a blurred still of the world. The cameras are paused meanwhile, so that the UI on top runs smoothly.</summary>
public sealed class BlurPostEffect : Behaviour, IImagePass
{
    /// <summary>The two shader passes: vertical, then horizontal.</summary>
    public enum BlurType
    {
        StandardGauss,
        SgxGauss,
    }

    private const int SHRINK_PASS = 0, FIRST_PASS = 1;

    private static readonly int s_Parameter = Shader.Property("_Parameter");

    private static BlurPostEffect? s_Singleton;
    private static int s_RefCount;

    /// <summary>How many times the resolution is halved before blurring.</summary>
    [Authored] private int m_Downsample = 1;
    [Authored] private float m_BlurSize = 3;
    [Authored] private int m_BlurIterations = 2;
    [Authored] private BlurType m_BlurType;

    private readonly Material m_BlurMaterial = new("Post/Blur");
    private List<Camera> m_Cameras = [];
    private RenderTexture? m_BlurTexture;
    private bool m_Refresh;

    static BlurPostEffect() => Host.OnReset(static () => s_RefCount = 0);

    /// <summary>Reference-counted: each call needs a matching <see cref="StopBlur"/>.</summary>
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
            PauseCameras(true);
        }

        Graphics.Blit(m_BlurTexture!, to);
    }

    protected override void WhenCreated()
    {
        // A second instance removes its whole object; once the first is destroyed, a new one can
        // take its place.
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
        m_Cameras = Object.GetAllBelow<Camera>(inactive: true);
        m_Refresh = true;
        Display.Changed += LookAgain;
    }

    protected override void WhenDisabled()
    {
        Display.Changed -= LookAgain;
        PauseCameras(false);
    }

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_BlurTexture);
        World.DestroyNow(m_BlurMaterial);
    }

    private static void Follow()
    {
        if (s_Singleton.Exists())
            s_Singleton.Enabled = s_RefCount > 0;
    }

    private void PauseCameras(bool isPaused)
    {
        foreach (Camera camera in m_Cameras)
            camera.IsPaused = isPaused;
    }

    /// <summary>Recaptures the frame; the old one would be stretched to the window's new shape.</summary>
    private void LookAgain()
    {
        // The cameras have to run to supply a new frame; ImagePass pauses them again after the
        // capture.
        PauseCameras(false);
        m_Refresh = true;
    }

    private void CaptureFrame(RenderTexture from)
    {
        // Without supersampling (1) and with m_Downsample 1 the divisor is 2, so 1920 x 1080
        // becomes 960 x 540; with supersampling 2 it is 4.
        int shrink = Graphics.Supersampling << m_Downsample, width = from.Width / shrink, height = from.Height / shrink;
        m_BlurTexture ??= new RenderTexture(width, height, depth: false, name: "RT_Blur");
        m_BlurTexture.Resize(width, height);
        RenderTexture other = RenderTexture.Temporary(width, height);
        // The smaller texture needs a smaller blur for the same width on screen: 3 / 2 = 1.5, and
        // two iterations then use 1.5 and 2.5.
        float size = m_BlurSize / (1 << m_Downsample);
        // Each type has two neighbouring passes, 1 and 2 for StandardGauss, 3 and 4 for SgxGauss,
        // so the order of the enum matters.
        int pass = FIRST_PASS + ((int)m_BlurType * 2);
        Graphics.Blit(from, m_BlurTexture, m_BlurMaterial, SHRINK_PASS);
        for (int i = 0; i < m_BlurIterations; i++)
        {
            m_BlurMaterial.SetVector(s_Parameter, new Vector4(size + i, -size - i, 0, 0));
            Graphics.Blit(m_BlurTexture, other, m_BlurMaterial, pass);
            // Each round ends in m_BlurTexture, so the result is there after any number of
            // iterations, even 0.
            Graphics.Blit(other, m_BlurTexture, m_BlurMaterial, pass + 1);
        }

        RenderTexture.ReturnTemporary(other);
    }
}
