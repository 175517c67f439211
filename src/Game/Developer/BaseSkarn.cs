namespace Ironvale.Game.Developer;

/// <summary>As <see cref="Base"/>, on the Concession's island.</summary>
internal sealed class BaseSkarn : Base
{
    protected override Faction Side => Faction.Skarn;
}
