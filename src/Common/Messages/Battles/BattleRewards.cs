/*
 * Gathers a battle's gains in one response. Members left null are omitted and read as unchanged,
 * while giveCargoReward and replay_id are written even when false or 0.
 */
namespace Ironvale.Messages;

/// <summary>The response to every finished battle.</summary>
public class BattleRewards : BaseServerResponse
{
    public CargoServerUpdate? cargoReward;
    public Dictionary<string, long>? rewards;
    public long[]? cur;
    public int[]? totalTrophies;
    public bool giveCargoReward;
    public int replay_id;
    public BattleCargoState? battle_cargo;
}
