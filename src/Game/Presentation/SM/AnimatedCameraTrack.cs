/*
 * Adds a disabled camera, and optionally a post effect, to a joint when the track is initialised,
 * and switches them on only while the track runs. Each update copies the field of view from a
 * second joint and samples the effect's intensity curve. End and interruption both go through
 * SetActive(false), so the top-down camera also comes back when the state is left early.
 */
namespace Ironvale.Game.SM;

/// <summary>Renders through a camera that is animated by a joint of the model.</summary>
public sealed class AnimatedCameraTrack : Track
{
    public string m_CameraJointName = "";

    /// <summary>The joint whose x rotation is the field of view.</summary>
    public string m_FOVJointName = "";
    public bool m_AddPostEffect;
    public bool m_KeepMainCamActive;
    public Material? m_PostFXMaterial;
    public string m_PostFXProperty = "_Intensity";

    /// <summary>Sampled from 0 to 1 over the animation.</summary>
    public Curve m_PostFXIntensity = new();

    /// <summary>Seconds.</summary>
    public float m_AnimationLength = 100;

    private PostEffect? m_PostEffect;
    private Camera? m_Camera;
    private Transform? m_FOVJoint;

    public void SetActive(bool active)
    {
        m_Camera!.Enabled = active;
        m_PostEffect?.Enabled = active;
        if (!m_KeepMainCamActive)
            TopDownCameraManager.SetActive(!active, m_Camera);
    }

    protected override void OnInit()
    {
        if (m_Root!.FindDeep(m_CameraJointName)?.Object is { } joint)
            AddCamera(joint);
        m_FOVJoint = m_Root!.FindDeep(m_FOVJointName);
    }

    /// <summary>
    /// Both joints are required. The other callbacks run only on a valid track, so they can use
    /// m_Camera and m_FOVJoint without null checks.
    /// </summary>
    protected override bool IsValid() => m_Camera != null && m_FOVJoint != null;

    protected override void OnStart() => SetActive(true);

    protected override void OnUpdate(float timeSinceStart)
    {
        m_Camera!.Fov = m_FOVJoint!.LocalEuler.X;
        // With a length of 2 s, the curve is sampled at 0.25 after 0.5 s; past 2 s the effect is
        // switched off while the camera goes on.
        if (timeSinceStart <= m_AnimationLength + INSTANT)
            m_PostEffect?.m_Material?.SetFloat(m_PostFXProperty, m_PostFXIntensity.Evaluate(timeSinceStart / m_AnimationLength));
        else
            m_PostEffect?.Enabled = false;
    }

    protected override void OnEnd() => SetActive(false);

    protected override void OnInterrupted() => SetActive(false);

    private void AddCamera(SceneObject joint)
    {
        m_Camera = joint.Add<Camera>();
        m_Camera.Enabled = false;
        m_Camera.Mask &= ~Layers.Mask("Clouds", "HUD", "UI");
        if (!m_AddPostEffect)
            return;

        m_PostEffect = joint.Add<PostEffect>();
        // The intensity is written into this copy, so m_PostFXMaterial itself keeps its values.
        m_PostEffect.m_Material = m_PostFXMaterial?.Copy();
        m_PostEffect.Enabled = false;
    }
}
