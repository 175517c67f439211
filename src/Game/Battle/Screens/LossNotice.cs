namespace Ironvale.Game.UI;

/// <summary>Says for a moment, right below the clock, that the crew's hero has been beaten. It ends early when they land again.</summary>
public sealed class LeaderNotice : Behaviour
{
    private const float SECONDS = 2.8f, FADE_SECONDS = .4f;

    private float m_Left;
    private UnitSpawningPanel? m_Card;

    [Authored] private Group m_Plate = null!;
    [Authored] private Image m_Portrait = null!;
    [Authored] private Text m_Text = null!;

    public void Show(UnitSpawningPanel card)
    {
        m_Card = card;
        SoldierData hero = card.GetUnitData()!;
        m_Portrait.Sprite = SpriteLoader.GetImage(hero.GetCoreID());
        LocUtil.AssignText(m_Text, LocUtil.Localize("Text_Battle_SquadLost", hero.GetTextName()));
        m_Left = SECONDS;
        m_Plate.Object.Active = true;
    }

    protected override void EachFrame()
    {
        if (m_Left <= 0)
            return;
        if (m_Card!.IsSpawned() || VictoryConditions.IsDecided())
            m_Left = MathF.Min(m_Left, FADE_SECONDS);
        m_Left -= Time.RealStep;
        m_Plate.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        m_Plate.Object.Active = m_Left > 0;
    }
}
