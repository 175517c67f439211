/*
 * Fills the battle panel for the node of an area. ShowBattle writes the description, loot,
 * trophies and costs, and leaves the opponent's name, level and portrait to ShowOpponent. Camps
 * also go through ThreeStarRewardsLayout, while other nodes offer a new opponent instead. Loot and
 * trophy rewards pass through SetResourceText and SetTrophiesText, which choose text, colour and
 * visibility together.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The panel of an area that can be attacked. Each amount is shown and hidden together with its parent row.</summary>
public sealed partial class WorldMapContextScreen
{
    [Authored] private Text m_BattleTitle = null!, m_BattleOppLevel = null!, m_BattleOppTrophies = null!, m_BattleDescription = null!;
    [Authored] private Image m_BattlePortrait = null!;
    [Authored] private SceneObject m_PVPPlayerNameButton = null!;
    [Authored] private Text m_BattleRewardsMetal = null!, m_BattleRewardsOil = null!, m_BattleRewardsIntel = null!;
    [Authored] private Text m_BattleRewardsTrophy = null!;
    [Authored] private Text m_BattleCargoCountText = null!;
    [Authored] private Text m_BattleNewOppCost = null!;
    [Authored] private SceneObject m_BattleNewOppPanel = null!;
    [Authored] private SceneObject m_ThreeStarLayout = null!;
    [Authored] private Text m_ThreeStarGems = null!, m_ThreeStarTrophy = null!;

    /// <summary>The amount is coloured as a warning if a win would not pay it.</summary>
    public static void SetResourceText(Text text, CurrencyType type, long amount)
    {
        LocUtil.AssignText(text, Core.Util.FormatNumber(amount));
        text.Color = GetRewardColor(PreBattleLootInfo.IsPaid(type));
        // Gold needs more than a positive amount: its row stays hidden until PlayerHasIntel is
        // true.
        ShowRow(text, amount > 0 && (type != CurrencyType.Gold || BraskUtil.PlayerHasIntel()));
    }

    /// <param name="loss">At most 0.</param>
    public static void SetTrophiesText(Text text, int win, int loss)
    {
        // A win of 8 with loss 0 reads +8; with loss -5 the localized text receives 8 and 5, as
        // the sign is turned here.
        LocUtil.AssignText(text, loss == 0 ? $"+{win}" : LocUtil.Localize("Text_Map_Trophies", win, -loss));
        text.Color = GetRewardColor(PreBattleLootInfo.HasCharge);
        ShowRow(text, win > 0);
    }

    public void OnClickPVPPlayerName()
    {
        // Also fails when no area is set, so a click does nothing unless the node's item is a
        // WorldMapPVPNode.
        if (m_Area?.Node.Item is not WorldMapPVPNode player)
            return;

        PvpOppInfo opponent = player.GetOppInfo();

        // The alliance is not known here; a blank is replaced when the profile arrives.
        new PlayerSummary(opponent.userid, opponent.name, " ", opponent.level, opponent.pvpTier, WorldMapPVPNode.Faction).OpenProfile();
    }

    private static Color GetRewardColor(bool isPaid) =>
        isPaid ? Color.White : Prices.GetColor(BraskColorManager.BraskColors.CantUpgradeHQ, Prices.NotEnoughRed);

    private static void ShowRow(Text text, bool isShown) => text.Transform.Parent!.Object.Active = isShown;

    private static Sprite? FindPortrait(WorldMapBattleNode node)
    {
        // Camps and challenges name their hero in their data and player nodes look one up; a null
        // or empty name from any of them falls back to the faction's crest.
        string? hero = node switch
        {
            WorldMapCampNode camp => camp.GetData().m_CampaignHero,
            WorldMapPVENode challenge => challenge.GetData().m_CampaignHero,
            _ => (node as WorldMapPVPNode)?.FindHero()?.m_Name,
        };
        return string.IsNullOrEmpty(hero)
            ? Sprites.Find($"Icon_Crest{WorldMapPVPNode.Faction}")
            : SpriteLoader.GetHeroImage(NameId.Of(hero));
    }

    private void ShowBattle(WorldMapBattleNode node)
    {
        Island.HomeIsland.Foresee(node.MapScene);
        var camp = node as WorldMapCampNode;
        ShowOpponent(node);
        // Without a camp, or with a null description, the text falls back to the invasion message
        // with the next income.
        LocUtil.AssignText(m_BattleDescription, camp?.GetData().GetTextDescription() ?? LocUtil.Localize("Text_Map_Invaded", GetNextIncome()));
        LocUtil.AssignText(m_BattleCargoCountText, BattleCargoManager.Instance!.GetRemainingChargesText());
        SetResourceText(m_BattleRewardsMetal, CurrencyType.Metal, node.GetLoot(CurrencyType.Metal));
        SetResourceText(m_BattleRewardsOil, CurrencyType.Oil, node.GetLoot(CurrencyType.Oil));
        SetResourceText(m_BattleRewardsIntel, CurrencyType.Gold, node.GetLoot(CurrencyType.Gold));
        // Camps pass a win of 0, which hides this row whatever the loss; the loss is negated
        // because SetTrophiesText takes it as 0 or less.
        SetTrophiesText(m_BattleRewardsTrophy, camp == null ? node.GetTrophiesOnWin() : 0, -node.GetTrophiesOnLoss());
        m_BattleNewOppPanel.Active = camp == null;
        Prices.Write(m_BattleNewOppCost, CurrencyType.Unit, Map.GetNewOpponentCost());
        // A null camp fails the pattern too, so the layout appears only for camps with stars left
        // to win.
        m_ThreeStarLayout.Active = camp is { HasAllStars: false };
        if (camp != null)
            ThreeStarRewardsLayout(camp.GetData());
    }

    private void ShowOpponent(WorldMapBattleNode node)
    {
        var player = node as WorldMapPVPNode;
        LocUtil.AssignText(m_BattleTitle, node.GetName());
        ShowHeadquarters(m_BattleOppLevel, node.GetLevel());
        LocUtil.AssignText(m_BattleOppTrophies, Core.Util.FormatNumber(player?.Trophies ?? 0));
        ShowRow(m_BattleOppTrophies, player != null);
        m_PVPPlayerNameButton.Active = player != null;
        m_BattlePortrait.Sprite = FindPortrait(node);
    }

    private void ThreeStarRewardsLayout(PveMapData map)
    {
        LocUtil.AssignText(m_ThreeStarGems, Core.Util.FormatNumber(map.m_GemContentValue));
        ShowRow(m_ThreeStarGems, map.m_GemContentValue > 0);
        // The stake is negated for SetTrophiesText, which hides the row when the map awards no
        // trophies.
        SetTrophiesText(m_ThreeStarTrophy, map.m_VictoryVPAward, -PlayerWallet.Get()!.GetTrophiesAtStake(map.m_DefeatVPLoss));
    }
}
