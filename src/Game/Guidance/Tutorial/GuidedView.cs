namespace Ironvale.Game;

/// <summary>
/// Keeps the fight of a tutorial battle in view, whose player may not know yet how to look around. A step that shows a place on the
/// ground looks there instead.
/// </summary>
public sealed class GuidedView : Behaviour
{
    [Authored] private AttackCamera m_Camera = null!;

    protected override void EachFrame() => m_Camera.Enabled = TutorialManager.IsInTutorialBattle() && TutorialDrag.Get()?.Path == null;
}
