namespace Ironvale.Rules;

/// <summary>The squads that battles lend, by the squad's id.</summary>
public sealed class CustomSquadDB : DataBaseWithCollection<CustomSquadData, string>;
