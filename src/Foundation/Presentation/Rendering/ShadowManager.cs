/*
 * Marks the renderers of moving objects as shadow casters and holds the global switches for such
 * shadows. Register deals the renderers out to two layers in turn, and UnRegister takes them off
 * again. The instance sets the mask of the second layer and the resolution on creation, but
 * decides whether shadows are on only after loading, from the quality level.
 */
namespace Ironvale.Game;

/// <summary>
/// Controls the shadows of moving objects. It splits their renderers between two layers, which the sun draws on alternate frames.
/// </summary>
public sealed class ShadowManager : LoadingClientBehaviour
{
    public const string SHADOW_CASTER1 = "ShadowCaster", SHADOW_CASTER2 = "ShadowCaster2";

    private static ShadowManager? s_Singleton;

    /// <summary>True if the next renderer goes on the first layer.</summary>
    private static bool s_Batch = true;

    [Authored] private int m_ShadowResolution = 1024;

    static ShadowManager() => Host.OnReset(static () => s_Batch = true);

    public static ShadowManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static void Register(SceneObject gameObject)
    {
        foreach (PooledRenderer renderer in gameObject.GetAllBelow<PooledRenderer>())
        {
            renderer.CastShadows = true;
            renderer.Object.Layer = Layers.Index(s_Batch ? SHADOW_CASTER1 : SHADOW_CASTER2);
            // The turn carries over between calls, so objects with a single renderer also
            // alternate: the first goes on one layer, the next on the other.
            s_Batch = !s_Batch;
        }
    }

    public static void UnRegister(SceneObject gameObject)
    {
        foreach (PooledRenderer renderer in gameObject.GetAllBelow<PooledRenderer>())
        {
            renderer.CastShadows = false;
            // The layer from before Register is not remembered; every renderer below the object
            // ends on layer 0.
            renderer.Object.Layer = 0;
        }
    }

    public static void SetEnabled(bool enabled) => Graphics.MovingShadows = enabled;

    public void SetResolution(int resolution)
    {
        m_ShadowResolution = resolution;
        Graphics.MovingShadowSize = resolution;
    }

    protected override void WhenCreated()
    {
        if (s_Singleton.Exists())
        {
            World.DestroyNow(Object);
            return;
        }

        s_Singleton = this;
        Graphics.LateCasterMask = Layers.Mask(SHADOW_CASTER2);
        SetResolution(m_ShadowResolution);
    }

    protected override void PostLoadStart() => SetEnabled(QualityManager.GetQuality() > DeviceQuality.Low);
}
