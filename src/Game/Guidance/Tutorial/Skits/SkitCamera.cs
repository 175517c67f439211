namespace Ironvale.Game;

/// <summary>Flies the game's camera through a list of views. It holds the last one until it hands back, or another skit takes over.</summary>
public sealed class SkitCamera : Behaviour
{
    private static SkitCamera? s_Current;

    /// <summary>Positions are relative to its object.</summary>
    [Authored] private SkitKey[] m_Keys = [];

    /// <summary>Seconds to blend in from the previous view; 0 cuts.</summary>
    [Authored] private float m_BlendIn;

    /// <summary>Returns the camera to the player after the last key, which must have the rig's own angles.</summary>
    [Authored] private bool m_HandsBack;

    private Camera m_Camera = null!;
    private Vector3 m_FromPosition;
    private Quaternion m_FromRotation;
    private float m_Timer;

    /// <summary>After the rig, so that its shake is up to date.</summary>
    public override int Order => 200;

    protected override void WhenEnabled()
    {
        m_Camera = TopDownCameraManager.GetCamera()!;
        m_FromPosition = m_Camera.Transform.Position;
        m_FromRotation = m_Camera.Transform.Rotation;
        if (s_Current.Exists())
            s_Current.Enabled = false;
        s_Current = this;
        m_Camera.SeesTrimmed = false;
        TopDownCameraManager.Get()!.StopAnimation();
        if (m_HandsBack)
            TopDownCameraManager.SnapView(Transform.Position + m_Keys[^1].Position, m_Keys[^1].Distance);
    }

    protected override void AfterFrame()
    {
        m_Timer += Time.Step;
        if (m_HandsBack && m_Timer >= m_Keys[^1].Time)
            HandBack();
        else
            Pose(m_Camera.Transform);
    }

    private void Pose(Transform camera)
    {
        Quaternion rotation = Maths.FromEuler(SkitKey.Sample(m_Keys, m_Timer, static key => key.Turn));
        Vector3 back = SkitKey.Sample(m_Keys, m_Timer, static key => Vector3.UnitZ * key.Distance);
        Vector3 position = Transform.Position + SkitKey.Sample(m_Keys, m_Timer, static key => key.Position) - Vector3.Transform(back, rotation);
        float t = m_Timer < m_BlendIn ? m_Timer / m_BlendIn : 1, share = t * t * (3 - 2 * t);
        Vector3 shake = camera.Parent!.LocalPosition;
        camera.Position = Vector3.Lerp(m_FromPosition, position, share) + shake;
        camera.Rotation = Maths.Blend(m_FromRotation, rotation, share);
    }

    private void HandBack()
    {
        m_Camera.Transform.LocalPosition = Vector3.Zero;
        m_Camera.Transform.LocalRotation = Quaternion.Identity;
        m_Camera.SeesTrimmed = true;
        Enabled = false;
    }
}
