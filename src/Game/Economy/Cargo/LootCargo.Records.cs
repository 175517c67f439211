namespace Ironvale.Game;

/// <summary>The wire format of crates and their contents.</summary>
public sealed partial class LootCargo
{
    public class CargoServerUpdate
    {
        /// <summary>For a free crate, when it is ready; for others, when unlocking began.</summary>
        public long startTime;
        public int slot;
        public string type = "";
        public int opened_state;
        public int stars;
        public int pvpTier;
    }

    public class CardInfo
    {
        public int quantity;
        public string coreid = "";
    }

    public class ItemInfo
    {
        public int quantity;
        public string id = "";
    }

    public class DropTableResult
    {
        public string coreid = "";
        public int faction;
        public int pvpTier;
        public CardInfo[]? cards;
        public ItemInfo[]? items;
        public long[]? cur_added;
        public long[]? cur;
    }

    public class CargoOpenedResult : ServerInterface.BaseServerResponse
    {
        public DropTableResult? dropTableResult;
        public string cargoCoreID = "";
        public bool RerollEnabled;
        public CargoOpenedResult[]? cargoes;

        public CardInfo[]? cards => dropTableResult?.cards;

        public ItemInfo[]? items => dropTableResult?.items;

        public ItemInfo? firstItem => items?.FirstOrDefault();

        public long[]? cur_added => dropTableResult?.cur_added;

        /// <summary>The wallet's totals after price and contents.</summary>
        public long[]? cur => dropTableResult?.cur;
    }

    public class StartUnlockResponse : ServerInterface.BaseServerResponse
    {
        /// <summary>A single crate, despite the name.</summary>
        public CargoServerUpdate? cargos;
    }
}
