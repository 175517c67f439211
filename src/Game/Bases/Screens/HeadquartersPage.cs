/*
 * Shows the step between two headquarters levels: Show takes the name from the old level, the
 * number, experience and model from the new one, and leaves attributes and unlocked buildings to
 * its child views.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What a headquarters level brings. The upgrade screen has one page for the offer and one to celebrate the finished building.</summary>
public sealed class HeadquartersPage : Behaviour
{
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? UpgradeLevelText { get; private set; }
    [Authored] public Text? ExperienceText { get; private set; }
    [Authored] public BuildingView? View { get; private set; }
    [Authored] public UnitAttributes? UnitAttributes { get; private set; }
    [Authored] public UnlockedBuildings? UnlockedBuildings { get; private set; }

    public void Show(BuildingData from, BuildingData to, bool isReached)
    {
        // The caller has to switch the other page off; this one only turns itself on.
        Object.Active = true;
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(from.m_TextName));
        LocUtil.AssignText(UpgradeLevelText, to.m_Level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(ExperienceText, $"+{to.m_PlayerXP}");
        // The same two levels are passed either way; the flag only chooses how the attributes
        // present them.
        if (isReached)
            UnitAttributes!.InitializeReached(from, to);
        else
            UnitAttributes!.Initialize(from, to);
        UnlockedBuildings!.Show(from.m_Level, to.m_Level);
        View!.Show(to);
    }
}
