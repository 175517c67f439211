using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>What an attack or a heal does to the unit it hits.</summary>
public struct AttackInfo
{
    /// <summary>Far more than anybody has. A larger number could become infinite once a debuff scales it, and replays can't hold that.</summary>
    public const float FATAL = 1e9f;

    /// <summary>Negative for damage, positive for a heal.</summary>
    public float deltaHP;
    public HitImpact impactType;
    public bool m_SingleTargetActionOnHit;
    [JsonIgnore] public Action2? onHitAction2;
    [JsonIgnore] public Passive2? onHitPassive2;
    [JsonIgnore] public AttackProperties m_AttackProperties;

    /// <param name="deltaHP">The amount, positive for damage and heals alike.</param>
    /// <param name="heal">False for damage.</param>
    public AttackInfo(float deltaHP, bool heal = false) => this.deltaHP = heal ? deltaHP : -deltaHP;

    public void AddAttackProperty(AttackProperties properties) => m_AttackProperties.AddAttackProperty(properties);

    public readonly bool HasAttackProperty(AttackProperties properties) => m_AttackProperties.HasAttackProperty(properties);

    public readonly AttackProperties GetAttackProperties() => m_AttackProperties;
}
