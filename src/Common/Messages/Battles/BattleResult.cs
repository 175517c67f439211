using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The fields common to all battle results.</summary>
public abstract class BattleResult
{
    public bool hqDestroyed;

    /// <summary>The stars won, 0 for a defeat.</summary>
    [JsonRequired]
    public int result;
    public float MetalPct;
    public float OilPct;
    public float GoldPct;
    public float MetalPct_stored;
    public float OilPct_stored;
    public float GoldPct_stored;
    public List<string> injured_units = [];
    public string[] deployed_units = [];
    public string[] squad_units = [];
    public int[] destroyed_buildings = [];
    public List<ChargeInfo> spell_units = [];
}
