namespace Ironvale.Game;

/// <summary>Hides a unit out of sight until it has anything else to do.</summary>
public sealed class UnderGroundAction2 : StealthAction2
{
    public override bool CanSwitchAction() => true;

    protected override void OnStealth() => SetVisible(false);

    protected override void OnReveal() => SetVisible(true);

    private void SetVisible(bool visible)
    {
        Util.SetVisible(GetObject(), visible);
        m_Unit.GetUI()?.SetVisible(visible);
    }
}
