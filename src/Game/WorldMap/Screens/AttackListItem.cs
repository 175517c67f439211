/*
 * Shows one AttackStats as a row of the attack report and keeps the record, so that ClickContext
 * can describe the attacker later; Initialize must therefore run before a click.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One defence in the report.</summary>
public sealed class AttackListItem : Behaviour
{
    private AttackStats m_Attack = null!;

    [Authored] public Text? Level { get; private set; }
    [Authored] public Text? AttackerName { get; private set; }
    [Authored] public Text? AllianceName { get; private set; }
    [Authored] public Text? Age { get; private set; }
    [Authored] public Text? Trophies { get; private set; }
    [Authored] public ReplayButton? Replay { get; private set; }
    [Authored] public SceneObject? Held { get; private set; }
    [Authored] public SceneObject? Lost { get; private set; }

    public void Initialize(AttackStats attack)
    {
        m_Attack = attack;
        Held?.Active = !attack.isLost;
        Lost?.Active = attack.isLost;
        LocUtil.AssignText(Level, attack.level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(AttackerName, attack.name);
        LocUtil.AssignText(AllianceName, attack.alliance);
        // Attackers without an alliance have an empty name here, so the whole label is hidden.
        AllianceName!.Object.Active = attack.alliance.Length > 0;
        LocUtil.AssignText(Age, UI.Util.SecondsToDayHrMin(attack.time));
        // Three formats for positive, negative and zero: 12 becomes +12, -8 stays -8 and 0 gets no
        // sign.
        LocUtil.AssignText(Trophies, attack.trophies.ToString("+0;-0;0", CultureInfo.InvariantCulture));
        Trophies!.Color = attack.trophies < 0 ? Prices.NotEnoughRed : Skin.Inks.Text;
        Replay!.Offer(attack.replayID, attack.attackerID);
    }

    /// <summary>
    /// The popup belongs to the screen, so the row must sit below a PlayerAttackedScreen in the
    /// scene.
    /// </summary>
    public void ClickContext() => Object.GetAbove<PlayerAttackedScreen>()!.ProfilePopup!.OpenCard(
        Transform.Position,
        new PlayerSummary(m_Attack.id, m_Attack.name, m_Attack.alliance, m_Attack.level, m_Attack.pvpTier, WorldMapPVPNode.Faction));
}
