namespace Ironvale.Game.UI;

/// <summary>A unit that the map lends to the player; it takes the place of a slot and can't be removed.</summary>
public class PreBattleOverrideUnit : Behaviour
{
    [Authored] private SquadCardFace m_Face = null!;
    [Authored] private Button m_Button = null!;
    [Authored] private Button m_InfoButton = null!;

    protected SoldierData Soldier { get; private set; } = null!;

    protected int Rank { get; private set; }

    public Button GetButton() => m_Button;

    public void Initialize(SoldierData soldier, int rank)
    {
        Soldier = soldier;
        Rank = rank;
        UpdateUnitDisplay();
    }

    public virtual void UpdateUnitDisplay() => m_Face.Show(Soldier, Rank, $"{Soldier.m_CostAP}");

    public void OnInfoButtonClicked() => PreBattleSquadSelectScreen.OpenCardInfo()?.Initialize(Soldier);

    protected override void WhenCreated()
    {
        m_Button.Clicked.Add(OnInfoButtonClicked);
        m_InfoButton.Clicked.Add(OnInfoButtonClicked);
    }
}
