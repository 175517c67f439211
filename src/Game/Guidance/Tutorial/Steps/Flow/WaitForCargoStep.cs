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
        if (m_Timer <= 0 && !CargoManager.IsCargoSequenceActive)
            SetDone();
    }
}
