using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Finds a wallet that differs from the server's although no request or reveal is pending.</summary>
internal sealed class WalletWatch(PlayHost host)
{
    /// <summary>Seconds that the game gets to catch up, since some rewards are only booked at the end of an animation.</summary>
    private const double PATIENCE = 15;

    /// <summary>Seconds that the player waits for the responses behind which a difference could hide. Some pages send requests all the time.</summary>
    private const double LONGEST_WAIT = 60;

    private double m_Differing;
    private double m_HeldUp;

    /// <summary>The player keeps still meanwhile, because the response to the next request could hide the difference.</summary>
    public bool IsInDoubt => m_Differing > 0 || m_HeldUp is > 0 and < LONGEST_WAIT;

    /// <summary>A battle spends charges long before it is reported.</summary>
    public static bool IsSettled =>
        GameFlowManager.GetMode() is GameMode.Base or GameMode.WorldMap && !PlayHost.IsLoading
        && GameClientRPC.Instance is { IsActive: true } && !IsRevealPending && !ScreenManager.Get().IsScreenOpen(ScreenType.SpeedUp);

    /// <summary>What raiders took is booked when their report closes, if it could open at once.</summary>
    private static bool IsRevealPending => CargoManager.IsCargoSequenceActive || ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked);

    /// <summary>What raiders took must then be booked before its report.</summary>
    private static bool IsReportHeldUp => ScreenManager.Get().GetQueueCount() > 0 && Game.UI.Util.IsAnyMenuOpen();

    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        bool isBusy = IsSettled && GameClientRPC.Instance!.IsBusy;
        m_HeldUp = isBusy && IsReportHeldUp ? m_HeldUp + seconds : 0;
        if (isBusy)
            return;
        string[] differences = IsSettled
            ? [.. Compare(PlayerWallet.Get()!, host.ReadPlayer()).Where(static entry => entry.Game != entry.Server)
                .Select(static entry => $"{entry.Name} is {entry.Game} in the game and {entry.Server} on the server")]
            : [];
        m_Differing = differences.Length > 0 ? m_Differing + seconds : 0;
        if (m_Differing > PATIENCE)
            throw new PlayFault($"The wallet differs: {string.Join("; ", differences)}");
    }

    private static IEnumerable<(string Name, long Game, long Server)> Compare(PlayerWallet wallet, Player player)
    {
        foreach ((int slot, long amount) in CurrencyManager.Instance.GetCurrencies().Index())
            yield return ($"{(FactionCurrency)slot}", amount, player.Wallet.Amounts[slot]);
        foreach ((string name, long shown, long known) in CompareCards(wallet, player.Belongings.Cards).Concat(ComparePicture()))
            yield return (name, shown, known);
        foreach (ItemData item in ItemDB.GetValues())
            yield return (item.ID, wallet.GetItems().Quanitity(item), player.Belongings.Items.GetValueOrDefault(item.ID));
        yield return ("the trophy count", wallet.GetTrophies(), player.Played.Trophies);
        yield return ("the level", wallet.GetPlayerLevel(), player.Level);
        yield return ("the experience", wallet.GetXP(), player.Played.Exp);
        yield return ("the crate count", wallet.GetCratesForFaction(player.Faction).Count(static crate => crate != null),
            player.Played.Crates.Count(slot => slot.Key < CrateSlots.Free(player.Faction)));
        foreach ((string name, long shown, long known) in CompareBase(PlayerData.GetPlayerBaseData(), player.Played, player.Faction))
            yield return (name, shown, known);
        foreach ((int slot, Crate crate) in player.Sides.SelectMany(static side => side.Crates))
            yield return ($"crate {slot}", NameId.Of(wallet.GetCrates()[slot]?.GetID() ?? ""), NameId.Of(crate.Type));
    }

    private static IEnumerable<(string Name, long Game, long Server)> CompareCards(PlayerWallet wallet, SortedDictionary<string, Card> cards)
    {
        foreach ((string name, Card card) in cards)
        {
            IRosterItem? owned = wallet.GetRosterItemByName(name);
            yield return ($"the level of {name}", owned?.GetLevel() ?? 0, card.Level);
            yield return ($"the rank of {name}", owned?.GetRank() ?? 0, card.Rank);
            yield return ($"the count of {name}", owned?.GetCount() ?? 0, card.Spare);
            if (owned is RosterSpell spell && SpellDB.Get(spell.GetID())?.m_Charges > 0)
                yield return ($"the charges of {name}", spell.GetCurrentCharges(), card.Charges);
            if (owned is RosterUnit unit)
                yield return ($"the injury of {name}", unit.IsInjured() ? 1 : 0, card.IsInjured(DBManager.Tables, name, ServerTime.UtcNowTimestamp) ? 1 : 0);
        }
    }

    /// <summary>What the player sees must agree with the wallet, which is compared by itself.</summary>
    private static IEnumerable<(string Name, long Game, long Server)> ComparePicture()
    {
        CurrencyManager amounts = CurrencyManager.Instance;
        foreach (ResourceBar_Wallet bar in World.All<ResourceBar_Wallet>().Where(static bar => bar.Object.ActiveInTree))
        {
            string number = string.Concat(bar.Number!.Value.Split('/')[0].Where(char.IsAsciiDigit));
            yield return ($"the bar of {bar.Type}", long.Parse(number, CultureInfo.InvariantCulture), amounts.GetDisplayAmountOf(bar.Type));
            yield return ($"the free {bar.Type}", amounts.GetFreeAmountOf(bar.Type), amounts.GetAmountOf(bar.Type));
        }
    }

    /// <summary>A selected building may be in the middle of a move, which also changes the walls.</summary>
    private static IEnumerable<(string Name, long Game, long Server)> CompareBase(PlayerBaseData bases, Side side, Faction faction)
    {
        PlayerBuilding? selected = PlayerBaseMoveManager.Instance?.SelectedBuilding;
        foreach ((int id, Building building) in side.Buildings)
        {
            PlayerBuilding? shown = bases.GetBuilding(id);
            yield return ($"the type of {building.Type} {id}", shown?.GetTypeID() ?? 0, NameId.Of(building.Type));
            yield return ($"the work at {building.Type} {id}", shown?.IsUnderConstruction() == true ? 1 : 0, building.WorkStarted != 0 ? 1 : 0);
            if (shown == null || shown == selected)
                continue;
            yield return ($"the x of {building.Type} {id} in centimetres", Centimetres(shown.GetPosition().X), Centimetres(building.X));
            yield return ($"the z of {building.Type} {id} in centimetres", Centimetres(shown.GetPosition().Z), Centimetres(building.Z));
        }

        ExtraData extras = bases.GetExtraData();
        if (selected == null)
            yield return ("the wall count", (faction == Faction.Brask ? extras.braskTTNetwork : extras.skarnTTNetwork).n1.Length, side.Traps.From.Count);
    }

    private static long Centimetres(float metres) => (long)MathF.Round(metres * 100);
}
