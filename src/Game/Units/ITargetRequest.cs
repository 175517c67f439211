namespace Ironvale.Game;

/// <summary>A behaviour that keeps a target of its own, which overrides the unit's main target.</summary>
public interface ITargetRequest
{
    int GetPriority();

    BaseTargetingSO? GetTargeting();

    /// <summary>Whether it wants a target now.</summary>
    bool RequestTarget();
}
