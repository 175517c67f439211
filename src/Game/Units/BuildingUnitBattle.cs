using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>A building of the base under attack.</summary>
public sealed class BuildingUnitBattle : BuildingUnit
{
    private const float PLATFORM_EFFECT_DURATION = 2;

    /// <summary>The joint at the top of a building, above which only a mast may rise. Walls have none.</summary>
    private const string ROOF = "loc_top01";

    /// <summary>
    /// Of the lights of the enemy's buildings. Bright cyan is the colour of the player's rings and bars. Without alpha, their teal flags are red.
    /// </summary>
    private static readonly Color s_EnemyGlow = new(.35f, .14f, .16f, 0);

    /// <summary>Factor of the strength of their halos.</summary>
    private const float ENEMY_HALOS = .4f;

    private static readonly int s_GlowColor = Shader.Property("_GlowColor");

    /// <summary>The effect that takes the place of its platform.</summary>
    [Authored] private Template? m_DestroyedPlatformPrefab;

    public override void Register(int id, Team team, int squad, UnitData data, TunableHandle tunableHandle)
    {
        if (Object.GetBelow<SkinnedRenderer>() is { } model)
        {
            FitCollider((model.Transform.FindDeep(ROOF)?.Position.Y ?? model.Bounds.Max.Y) - Transform.Position.Y);
            Furnish(model.Object);
        }

        base.Register(id, team, squad, data, tunableHandle);
        if (team == Team.Defender)
            ShowEnemy();
    }

    public void DeathMSG()
    {
        // The cached shadow map cannot follow a collapse.
        SetStatic(Object, isStatic: false);
        if (GetCurrentElement() != MovementElement.Both && Platform.Exists())
            SinkPlatform();
        ScarGround();
        BattleStats.BuildingDestroyed(GetID());
        if (DeployZoneManager.Exists())
            DeployZoneManager.Get()!.ReleaseTiles(GetGridTransform());
    }

    /// <summary>Burns the ground where it was. Mines do so without dying.</summary>
    public void ScarGround()
    {
        Paving.Get()?.Burn(this);
        SkirtManager.Get()?.Abandon(this);
    }

    private void ShowEnemy()
    {
        foreach (SkinnedRenderer part in Object.GetAllBelow<SkinnedRenderer>())
            part.Material?.SetColor(s_GlowColor, s_EnemyGlow);
        foreach (Lamps lamps in Object.GetAllBelow<Lamps>())
            lamps.Dim(ENEMY_HALOS);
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
