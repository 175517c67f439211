using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>A unit's health and armour. Armour absorbs damage first; the unit is dead when both are used up.</summary>
public sealed class HealthBehaviour : Behaviour
{
    public const string ARMOR_PIERCING_MULTIPLIER = "Unit_Armor_PiercingDamageMultiplier";

    private const float DEFAULT_PIERCING_MULTIPLIER = 2;
    private const float TUTORIAL_DEFENDER_DAMAGE = 1.5f;
    private const float TUTORIAL_ATTACKER_MIN_DAMAGE = 0.15f, TUTORIAL_ATTACKER_MAX_DAMAGE = 0.5f;

    private float m_MaxHealth = 10;
    private float m_Health = 10;
    private float m_MaxArmor;
    private float m_CurrentArmor;
    private bool m_IsArmored;
    private Unit? m_Unit;

    public void Initialize(Unit unit)
    {
        m_Unit = unit;
        SetMaxHealth(unit.GetTunableHandle().TotalHP);
        SetMaxArmor(unit.GetTunableHandle().TotalArmor);
        FillArmor();
    }

    public float GetMaxHealth() => m_MaxHealth;

    public float GetCurrentHealth() => m_Health;

    public float GetMaxArmor() => m_MaxArmor;

    public float GetCurrentArmor() => m_CurrentArmor;

    /// <summary>Whether the unit has ever had armour.</summary>
    public bool IsArmored() => m_IsArmored;

    public bool IsDead() => Util.Approximately(m_Health + m_CurrentArmor, 0);

    public bool IsHealthFull() => m_Health == m_MaxHealth;

    public bool IsArmorFull() => Util.Approximately(m_CurrentArmor, m_MaxArmor);

    public bool HasArmor() => m_CurrentArmor > 0;

    public bool MissingArmor() => m_MaxArmor > 0 && m_CurrentArmor < m_MaxArmor;

    /// <summary>Health as a share of maximum health plus maximum armour, as the overhead bar shows it.</summary>
    public float GetPercentage() => m_Health / (m_MaxHealth + m_MaxArmor);

    public float GetRemainingHealthPercentage() => m_Health / m_MaxHealth;

    /// <summary>Armour as a share of maximum health plus maximum armour.</summary>
    public float GetBonusPercent() => Util.Approximately(m_CurrentArmor, 0) ? 0 : m_CurrentArmor / (m_MaxHealth + m_MaxArmor);

    /// <summary>Also fills the health.</summary>
    public void SetMaxHealth(float health) => m_Health = m_MaxHealth = health;

    public void SetMaxArmor(float armor)
    {
        m_MaxArmor = armor;
        m_IsArmored |= armor > 0;
    }

    public void FillArmor() => m_CurrentArmor = m_MaxArmor;

    /// <summary>Doesn't revive the dead.</summary>
    public void AddArmor(float armor)
    {
        if (!IsDead())
            m_CurrentArmor = MathF.Min(m_MaxArmor, m_CurrentArmor + armor);
    }

    /// <summary>Applies a hit and writes its outcome into it.</summary>
    /// <param name="hit">Is left unchanged when the unit is already dead.</param>
    /// <param name="nonFatal">Leaves at least 1 health.</param>
    public void HealthChanged(Hit hit, bool nonFatal)
    {
        if (IsDead())
            return;
        float delta = hit.info.deltaHP * CheatManager.ScaleDamage(hit);
        if (delta < -Util.EPSILON)
        {
            delta = AbsorbWithArmor(hit, delta * GetTutorialDamageScale());
        }
        else if (hit.info.HasAttackProperty(AttackProperties.HealArmor))
        {
            SetArmor(hit, MathF.Min(m_CurrentArmor + delta, m_MaxArmor));
            delta = 0;
        }

        float health = Math.Clamp(m_Health + delta, nonFatal ? MathF.Min(m_Health, 1) : 0, m_MaxHealth);
        hit.deltaHealth = health - m_Health;
        m_Health = health;
        hit.deathBlow = IsDead();
        if (BraskDebugOptions.LogHealthChanges.IsSet())
            Core.DebugUtil.Log(ColorConst.Orange, $"{Name}: health {hit.deltaHealth:+0.#;-0.#} to {m_Health:0.#}, armour {m_CurrentArmor:0.#}");
        BattleDamageHandler.Instance.HandleDamageDealt(hit);
    }

    /// <summary>Only a recorded death blow kills, however far the replay has drifted from the battle.</summary>
    public void ReplayHealthChange(Hit hit)
    {
        if (hit.deathBlow)
        {
            m_Health = m_CurrentArmor = 0;
        }
        else if (!IsDead())
        {
            m_CurrentArmor = Math.Clamp(m_CurrentArmor + hit.deltaArmor, 0, m_MaxArmor);
            m_Health = MathF.Min(MathF.Max(m_Health + hit.deltaHealth, 1), m_MaxHealth);
        }
    }

    /// <summary>The battles of the tutorial can hardly be lost: the weaker an attacker is, the less damage it takes.</summary>
    private float GetTutorialDamageScale() => TutorialChunkPlayer.IsBaseTutorialComplete() ? 1 : m_Unit?.GetTeam() switch
    {
        Team.Defender => TUTORIAL_DEFENDER_DAMAGE,
        Team.Attacker => Maths.Lerp(TUTORIAL_ATTACKER_MIN_DAMAGE, TUTORIAL_ATTACKER_MAX_DAMAGE, GetPercentage() - 0.01f),
        _ => 1,
    };

    /// <summary>Piercing attacks strip armour faster, but do no extra damage to health.</summary>
    /// <returns>The damage that passes through, as a negative number.</returns>
    private float AbsorbWithArmor(Hit hit, float delta)
    {
        if (!HasArmor())
            return delta;
        float multiplier = 1;
        if (hit.info.HasAttackProperty(AttackProperties.ArmorPiercing))
        {
            multiplier = GlobalTunableDB.Instance.GetFloat(ARMOR_PIERCING_MULTIPLIER, DEFAULT_PIERCING_MULTIPLIER);
            hit.AddResult(HitResult.Effective);
        }

        hit.AddResult(HitResult.Armored);
        float left = m_CurrentArmor + (delta * multiplier);
        SetArmor(hit, MathF.Max(left, 0));
        return MathF.Min(left, 0) / multiplier;
    }

    private void SetArmor(Hit hit, float armor)
    {
        hit.deltaArmor = armor - m_CurrentArmor;
        m_CurrentArmor = armor;
    }
}
