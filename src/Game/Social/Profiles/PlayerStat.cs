/*
 * Shows a header localized from the enum member above a value that the caller has already
 * formatted.
 */
namespace Ironvale.Game;

/// <summary>One statistic on a profile.</summary>
public sealed class PlayerStat : Behaviour
{
    public enum PlayerStats
    {
        Wins,
        ThreeStarVictories,
        HighestTrophies,
        Defenses,
        MostUsed,
        Unlocked,
        Donations,
        ControlledBases,
    }

    /// <summary>What the player has never done steps back.</summary>
    private const float NOTHING_YET = .75f;

    [Authored] public Text? Header { get; private set; }
    [Authored] public Text? Value { get; private set; }

    public void Init(PlayerStats stat, string value)
    {
        LocUtil.LocalizeAndAssignText(Header, stat);
        // Compares finished text, so a caller has to pass the localized words for "not
        // applicable", not their key.
        bool isEmpty = value == "0" || value == LocUtil.Localize("Text_NONAPPLICABLE");
        LocUtil.AssignText(Value, value);
        // Set in both cases because a reused row may still be faded.
        Get<Group>()!.Alpha = isEmpty ? NOTHING_YET : 1;
    }
}
