namespace Ironvale.Game.Developer;

/// <summary>Like <see cref="Base"/>, on the Concession's island.</summary>
internal sealed class BaseSkarn : Base
{
    protected override Faction Side => Faction.Skarn;
}
