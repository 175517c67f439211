namespace Ironvale.Game;

/// <summary>Shows the garrisoned hero.</summary>
public sealed class BaseHeroPostBehaviour : PostUnitBehaviour
{
    /// <summary>In front of everything on its plot. Soldiers come out of the door in a battle, where there is less room.</summary>
    protected override string Locator => "loc_post01";

    public override string GetUnitName() => Posts.Hero;

    protected override void OnShown(SceneObject unit) => unit.Add<Onlooker>();

    protected override void UpdatePlace(SceneObject unit)
    {
        if (unit.Transform.Parent is { } door)
            unit.Transform.Position = HeroPlace.Find(door.Position, Transform.Position);
    }
}
