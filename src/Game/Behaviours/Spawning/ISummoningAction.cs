namespace Ironvale.Game;

/// <summary>An action that summons units at the events of its animation.</summary>
public interface ISummoningAction : IUnitDependency
{
    /// <summary>Does at once what the next event of the current run would do.</summary>
    void SkipToEvent();

    /// <summary>The cards that the next event may summon.</summary>
    int[] GetChoice() => GetDependencies();
}
