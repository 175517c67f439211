namespace Ironvale.Game;

/// <summary>Gives a crate a second to start opening, then waits until the player has seen its contents.</summary>
public sealed class WaitForCargoStep : TutorialStep
{
    private float m_Timer = 1;

    protected override void OnStart()
    {
    }

    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        if (CargoManager.IsCargoSequenceActive)
            TutorialInputBlocker.Get()?.Close();
        else if (m_Timer > 0)
            TutorialInputBlocker.Get()?.BlockAll();
        else
            SetDone();
    }

    protected override void OnEnd() => TutorialInputBlocker.Get()?.Close();
}
