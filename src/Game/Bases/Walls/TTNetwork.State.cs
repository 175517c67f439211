/*
 * Converts the connections in s_Network to a storable list of wall ends and back.
 * WriteNetworkState puts the list into the extra data of the player's base, in the slot of the
 * player's faction. ReadNetworkState picks the stored list that fits the mode, looks up both ends
 * of each wall by position and connects them, so the traps must be registered before it is called.
 */
using System.Globalization;
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Saves and restores walls by the positions of the traps at their ends.</summary>
public static partial class TTNetwork
{
    /// <summary>Tolerance when looking up a trap by position.</summary>
    private const float NODE_RADIUS = 0.1f;

    /// <summary>The state is saved by the next request that carries the base's extra data.</summary>
    public static void WriteNetworkState()
    {
        (NetworkState.Node From, NetworkState.Node To)[] walls =
        [
            .. from trap in s_Network
               from direction in new[] { N, E }
               let partner = trap.GetConnection(direction)
               where partner != null
               select (NodeOf(trap), NodeOf(partner)),
        ];
        // Parallel arrays: n1[i] and n2[i] are the ends of wall i. Only N and E are followed
        // above, since a wall to the north of one trap is to the south of its partner and would
        // otherwise be stored twice.
        var state = new NetworkState { n1 = [.. walls.Select(static wall => wall.From)], n2 = [.. walls.Select(static wall => wall.To)] };
        ExtraData extras = PlayerData.GetPlayerBaseData().GetExtraData();
        if (PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask)
            extras.braskTTNetwork = state;
        else
            extras.skarnTTNetwork = state;
    }

    /// <summary>Restores the saved walls of the player's base or, in a battle, of the base under attack.</summary>
    public static void ReadNetworkState()
    {
        if (FindStoredState() is { } state)
        {
            foreach ((NetworkState.Node from, NetworkState.Node to) in state.n1.Zip(state.n2))
            {
                // A wall is skipped, with a warning, if a trap is missing at either end; the
                // others are still restored.
                if (GetNetworkNode(from) is { } trap && GetNetworkNode(to) is { } partner)
                    trap.Connect(partner);
            }
        }

        if (!Modes.InBattleOrReplay)
            return;
        // Runs even without a stored state, and after connecting, so that the traps are batched
        // with their final connections.
        foreach (TankTrapNetworkBehaviour trap in s_Network)
            trap.Batch();
        MeshBatcher.CombineBatch(newParent: null, singleBatch: true, MeshBatcher.ActionOnEnd.Disable);
    }

    /// <summary>
    /// Ignores height and compares squares: a trap 0.05 away matches, as 0.0025 is below 0.01.
    /// Returns null if none is near enough.
    /// </summary>
    public static TankTrapNetworkBehaviour? FindNetworkNode(NetworkState.Node node) =>
        s_Network.Find(trap => Util.SqrDistanceXZ(trap.Transform.Position, new Vector3(node.x, 0, node.z)) < NODE_RADIUS * NODE_RADIUS);

    private static TankTrapNetworkBehaviour? GetNetworkNode(NetworkState.Node node)
    {
        TankTrapNetworkBehaviour? trap = FindNetworkNode(node);
        if (trap == null)
            Log.Warning($"TTNetwork.ReadNetworkState() Cannot find node {node}");
        return trap;
    }

    private static NetworkState? FindStoredState()
    {
        if (!Modes.InBattleOrReplay)
            return Of(PlayerData.GetPlayerBaseData().GetExtraData(), PlayerWallet.Get()!.GetPlayerFaction());
        BattleInitData battle = BattleInitData.Get();
        // Battles other than PvP have no stored walls. For an opponent, the map's faction selects
        // the slot, not the player's.
        return battle.IsPvp() && battle.GetOpponentData().GetBaseData() is { } opponent ? Of(opponent, battle.GetMapFaction()) : null;
    }

    private static NetworkState? Of(ExtraData extras, Faction faction) =>
        faction == Faction.Brask ? extras.braskTTNetwork : extras.skarnTTNetwork;

    private static NetworkState.Node NodeOf(TankTrapNetworkBehaviour trap) => new() { x = trap.Transform.Position.X, z = trap.Transform.Position.Z };
}
