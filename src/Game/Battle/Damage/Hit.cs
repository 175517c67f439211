using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>One application of an attack or heal to a unit, and its outcome. Replays store it by these field names.</summary>
public sealed class Hit
{
    public AttackInfo info;

    /// <summary>The changes that were actually applied.</summary>
    public float deltaHealth;
    public float deltaArmor;
    public bool deathBlow;

    /// <summary>The taker's running copies of the attack's on-hit behaviours.</summary>
    [JsonIgnore] public Action2? pushedAction;
    [JsonIgnore] public Passive2? pushedPassive;

    /// <summary>One bit for each <see cref="HitResult"/>.</summary>
    public int results;

    public int giverID;
    public int takerID;

    public Hit()
    {
    }

    public Hit(Unit? giver, Unit? taker, AttackInfo info)
    {
        this.giver = giver;
        this.taker = taker;
        this.info = info;
    }

    /// <summary>Null once the unit has left the battle.</summary>
    public Unit? giver
    {
        get => UnitManager.Get()?.GetUnit(giverID);
        set => giverID = IDOf(value);
    }

    public Unit? taker
    {
        get => UnitManager.Get()?.GetUnit(takerID);
        set => takerID = IDOf(value);
    }

    public void AddResult(HitResult result) => results |= 1 << (int)result;

    public bool GetResult(HitResult result) => (results & (1 << (int)result)) != 0;

    public bool IsSuccess() => !GetResult(HitResult.Miss);

    public override string ToString() => $"Hit({giver?.Name}>{taker?.Name} sourceDelta: {info.deltaHP} actualDelta: {deltaHealth})";

    private static int IDOf(Unit? unit) => unit.Exists() ? unit.GetID() : Unit.INVALID_ID;
}
