/*
 * Asks to run as soon as it is initialized, so the entrance needs no outside call. SetPresent
 * hides the unit's UI and makes it untargetable in OnBegin, and OnEnd undoes both.
 */
namespace Ironvale.Game;

/// <summary>Plays a unit's entrance, during which it cannot be targeted.</summary>
public class IntroAction2 : AnimatorAction2
{
    public override Priority ActionPriority => Priority.Intro;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Request();
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        SetPresent(false);
    }

    protected override void OnEnd() => SetPresent(true);

    private void SetPresent(bool isPresent)
    {
        m_Unit.GetUI()?.SetVisible(isPresent);
        m_Unit.GetTargetable().SetTargetable(isPresent);
    }
}
