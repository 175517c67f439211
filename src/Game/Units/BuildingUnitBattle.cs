namespace Ironvale.Game;

/// <summary>A building of the base under attack.</summary>
public sealed class BuildingUnitBattle : BuildingUnit
{
    private const float PLATFORM_EFFECT_DURATION = 2;

    /// <summary>The effect that takes the place of its platform.</summary>
    [Authored] private Template? m_DestroyedPlatformPrefab;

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

    protected override void OnRegister()
    {
        if (Object.GetBelow<SkinnedRenderer>() is { } model)
            Furnish(model.Object);
    }

    private void SinkPlatform()
    {
        World.Destroy(Platform);
        if (FXManager.Spawn(m_DestroyedPlatformPrefab, GetGridTransform(), child: false, autoLifetime: false, this) is { } effect)
            FXManager.SetDuration(effect, PLATFORM_EFFECT_DURATION, killOnEnd: false);
    }
}
