namespace Ironvale.Game;

/// <summary>A building of the base under attack.</summary>
public sealed class BuildingUnitBattle : BuildingUnit
{
    private const float PLATFORM_EFFECT_DURATION = 2;

    /// <summary>The effect that takes the place of its platform.</summary>
    [Authored] private Template? m_DestroyedPlatformPrefab;

    public override void Register(int id, Team team, int squad, UnitData data, TunableHandle tunableHandle)
    {
        if (Object.GetBelow<SkinnedRenderer>() is { } model)
        {
            FitCollider(model.Bounds.Max.Y - Transform.Position.Y);
            Furnish(model.Object);
        }

        base.Register(id, team, squad, data, tunableHandle);
    }

    public void DeathMSG()
    {
        // The cached shadow map cannot follow a collapse.
        SetStatic(Object, isStatic: false);
        if (GetCurrentElement() != MovementElement.Both && Platform.Exists())
            SinkPlatform();
        BattleStats.BuildingDestroyed(GetID());
        if (DeployZoneManager.Exists())
            DeployZoneManager.Get()!.ReleaseTiles(GetGridTransform());
    }

    /// <summary>One template serves all levels, whose models differ in height.</summary>
    private void FitCollider(float height)
    {
        if (Get<BoxCollider>() is { } box)
        {
            box.Size = box.Size with { Y = height };
            box.Center = box.Center with { Y = height / 2 };
        }
    }

    private void SinkPlatform()
    {
        World.Destroy(Platform);
        if (FXManager.Spawn(m_DestroyedPlatformPrefab, GetGridTransform(), child: false, autoLifetime: false, this) is { } effect)
            FXManager.SetDuration(effect, PLATFORM_EFFECT_DURATION, killOnEnd: false);
    }
}
