namespace Ironvale.Game;

/// <summary>Shows the garrisoned hero.</summary>
public sealed class BaseHeroPostBehaviour : PostUnitBehaviour
{
    public override string GetUnitName() => Posts.Hero;

    protected override void OnShown(SceneObject unit) => unit.Add<Onlooker>();
}
