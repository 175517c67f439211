/*
 * Turns one battle record from the server into a log entry. The constructor reads the outcome from
 * data1, ReadType() maps the log type to an ActivityType, and ReadCamp() looks up the map of a
 * camp battle. An entry that can't be shown isn't refused here: it ends up with ActivityType.None
 * or an empty node ID, so that IsValid() is false and ActivityLogScreen.Init() drops it.
 */
using System.Globalization;

namespace Ironvale.Game;

public sealed partial class ActivityLogScreen
{
    /// <summary>A battle that the player fought, or an attack on their base.</summary>
    public sealed class BattleData : Data
    {
        private readonly Info? m_Info;
        private readonly string m_OppID = "";
        private readonly int m_Trophies;
        /// <summary>
        /// This initial value outlasts the constructor only if the info can't be deserialized;
        /// GetNodeID() is then empty, so IsValid() still rejects the entry.
        /// </summary>
        private ActivityType m_ActivityType = ActivityType.PVEVictory;

        public BattleData(Messages.ActivityLogItem item) : base(item.elapsedTime)
        {
            m_Info = ServerInterface.SafeDeserialize<Info>(item.data1);
            if (m_Info == null)
            {
                Log.Error("ActivityLogScreen.BattleData() Failed to deserialize info " + item.data1);
                return;
            }

            // Faction and m_OppID must be set before ReadType(), which flips the faction for
            // attacks on the base and finds camps by m_OppID.
            Faction = Factions.IntToFaction(m_Info.attackerFaction);
            m_OppID = item.data2 ?? "";
            ReplayID = item.replay_id;
            // The trophies may be lost ones, so a sign is accepted: "-12" gives -12. Null or
            // unreadable text gives 0.
            _ = int.TryParse(item.data4, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out m_Trophies);
            ReadType(item, m_Info);
            if (m_Info.node.Length == 0)
                Log.Info($"ActivityLogScreen.BattleData() {m_OppID} of type {item.logType} has no node ID {item.data1}");
        }

        /// <summary>The faction that the player fought with.</summary>
        public Faction Faction { get; set; }

        public int ReplayID { get; } = -1;

        public bool IsAttackOnBase => m_ActivityType is ActivityType.HQDefended or ActivityType.HQDefeated;

        public override ActivityType GetActivityType() => m_ActivityType;

        public override int GetDeltaTrophies() => m_Trophies;

        public override int GetLevel() => m_Info?.level ?? 0;

        public override string GetNodeID() => m_Info?.node ?? "";

        /// <summary>
        /// Without a wallet, the faction is compared with null, which fails, so the entry is
        /// invalid.
        /// </summary>
        public override bool IsValid() =>
            Faction == PlayerWallet.Get()?.GetPlayerFaction() && m_ActivityType != ActivityType.None && base.IsValid();

        /// <summary>The other player's id, or the map id of a camp.</summary>
        public string GetID() => m_OppID;

        public Info? GetInfo() => m_Info;

        /// <summary>
        /// The range relies on the order of ActivityType, in which the four outcomes of the
        /// player's own attacks are adjacent.
        /// </summary>
        public string GetAttackerID() => m_ActivityType switch
        {
            >= ActivityType.PVEVictory and <= ActivityType.PVPDefeat => PlayerWallet.Get()?.GetUserID() ?? "",
            ActivityType.HQDefended or ActivityType.HQDefeated => m_OppID,
            _ => "none",
        };

        /// <summary>
        /// Rounds down, so 12.9 becomes 12. Without info, rewards or an entry of that name, the
        /// result is 0.
        /// </summary>
        public int GetReward(string name) => (int)Math.Floor(m_Info?.rewards?.GetValueOrDefault(name) ?? 0);

        public int[]? GetDestroyedBuildingIDs() => m_Info?.destroyed_buildings;

        private void ReadType(Messages.ActivityLogItem item, Info info)
        {
            m_ActivityType = item.logType switch
            {
                "pvp defence win" => ActivityType.HQDefended,
                "pvp defence loss" => ActivityType.HQDefeated,
                "pvp attack win" => ActivityType.PVPVictory,
                "pvp attack loss" => ActivityType.PVPDefeat,
                "pve win" => ActivityType.PVEVictory,
                "pve loss" => ActivityType.PVEDefeat,
                _ => ActivityType.None,
            };
            if (m_ActivityType == ActivityType.None)
                Log.Error("ActivityLogScreen.BattleData() Unrecognized log type " + item.logType);
            else if (m_ActivityType is ActivityType.PVEVictory or ActivityType.PVEDefeat)
                ReadCamp(info);
            else
                Name = AccountsManager.GetDisplayName(item.data3 ?? "");
            if (!IsAttackOnBase)
                return;
            info.node = WorldMapManager.BASE_NODE_ID;
            // The record has the attacker's faction, but here the player is the defender. Flipping
            // it gives the player's side, which IsValid() compares with the wallet.
            Faction = Faction == Faction.None ? Faction.None : Factions.OppositeFaction(Faction);
        }

        /// <summary>Tutorial battles are not listed.</summary>
        private void ReadCamp(Info info)
        {
            // Without map data there is no name to show, so the type goes back to None and the
            // entry becomes invalid.
            if (PveMapDB.Get(m_OppID) is not { } map)
            {
                Log.Error("ActivityLogScreen.BattleData() No data for " + m_OppID);
                m_ActivityType = ActivityType.None;
                return;
            }

            Name = map.GetTextName();
            if (info.node.Length == 0)
                info.node = map.m_NodeID;
            if (map.m_Type != PveMapType.Tutorial)
                return;
            // None makes IsValid() false, although the entry has a name and a node by now.
            m_ActivityType = ActivityType.None;
            info.node = WorldMapManager.BASE_NODE_ID;
        }

        /// <summary>The outcome, as stored by the server.</summary>
        public sealed class Info : BattleDetails
        {
            public string GetAllianceName() => alliance?.name ?? "";
        }
    }
}
