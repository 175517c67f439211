namespace Ironvale.Game.UI;

/// <summary>
/// The sign at the edge of the ground that a shot will hit. It gives way to a squad there that calls for help: the ground still glows.
/// </summary>
public sealed class ImpactSign : FXInterface, IFXUpdate
{
    /// <summary>Metres from the ground to the signs of those who stand there.</summary>
    private const float HEIGHT = 4;

    private List<ParticleRenderer> m_Marks = [];
    private bool m_IsShown = true;

    public override void OnInitialize() => m_Marks = Object.GetAllBelow<ParticleRenderer>(inactive: true);

    public void OnUpdate()
    {
        if (Camera.Main is not { } camera)
            return;
        float radius = Transform.LossyScale.X;
        Vector3 side = camera.Transform.Right * radius, along = Vector3.Cross(side, Vector3.UnitY);
        Vector3 near = camera.ToScreen(Transform.Position - side - along);
        Vector3 far = camera.ToScreen(Transform.Position + side + along + Vector3.UnitY * HEIGHT);
        bool isShown = !BarStack.HasCall(new Rect(near.X, MathF.Min(near.Y, far.Y), far.X - near.X, MathF.Abs(far.Y - near.Y)));
        if (isShown == m_IsShown)
            return;
        m_IsShown = isShown;
        foreach (ParticleRenderer mark in m_Marks)
            mark.Enabled = isShown;
    }

    protected override void OnPlay(EngineObject? owner) => OnUpdate();
}
