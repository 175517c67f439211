namespace Ironvale.Rules;

/// <summary>The squads that battles provide, by squad id.</summary>
public sealed class CustomSquadDB : DataBaseWithCollection<CustomSquadData, string>;
