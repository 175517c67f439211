namespace Ironvale.Game;

/// <summary>Shows the hero of the garrison.</summary>
public sealed class BaseHeroPostBehaviour : PostUnitBehaviour
{
    public override string GetUnitName() => Posts.Hero;
}
