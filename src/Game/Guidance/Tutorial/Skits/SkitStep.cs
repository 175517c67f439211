using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Places a scripted scene in the world and has the player watch it. The scene stays when the step ends.</summary>
public sealed class SkitStep : TutorialStep
{
    public Template? m_Prefab;

    /// <summary>Seconds.</summary>
    public float m_Duration = 10;

    protected override void OnStart()
    {
        base.OnStart();
        if (m_Prefab != null)
            World.Copy(m_Prefab, Vector3.Zero, Quaternion.Identity);
        TutorialInputBlocker.Get()?.BlockAll();
        HoldWorldInput();
    }

    protected override void OnUpdate()
    {
        m_Duration -= Time.Step;
        if (m_Duration < 0)
            SetDone();
    }

    protected override void OnEnd()
    {
        TutorialInputBlocker.Get()?.Close();
        InterceptInputBehaviour.Tutorial(false);
    }
}
