namespace Ironvale.Game;

/// <summary>A behaviour that lets its unit target a kind of unit besides the one in the unit's design row.</summary>
public interface ITargetTypeRequest
{
    /// <returns>True while the behaviour wants targets of that kind.</returns>
    bool RequestTargetType(out TargetType type);
}
