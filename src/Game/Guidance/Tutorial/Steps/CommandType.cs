/*
 * Selects what a tutorial command does; members are numbered by position, so inserting one
 * renumbers those after it.
 */
namespace Ironvale.Game;

/// <summary>What a <see cref="TutorialCommand"/> does.</summary>
public enum CommandType
{
    None,
    SwitchFaction,
    UnitApplyPassive,
    UnitVulnerable,
    TeamApplyPassive,
    TeamVulnerable,
    UnitEliminate,
    UnitExtraVulnerable,
    NamedUnitApplyPassive,
    NamedUnitVulnerable,
}
