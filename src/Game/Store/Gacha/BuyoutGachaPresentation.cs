using System.Collections;
using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Reveals what was drawn from the locker: all loose prizes as one crate, then each drawn crate in turn.</summary>
public sealed class BuyoutGachaPresentation : Singleton<BuyoutGachaPresentation>
{
    private const string SOURCE = "buyout";

    private readonly List<CargoOpenedResult> m_ReservedCargoResults = [];
    private Action? m_OnFinishCallback;
    private bool m_IsDisplaying;
    private int m_CurPresentationIndex;

    /// <summary>False while further crates are waiting.</summary>
    public bool IsFinalPresentation() => m_CurPresentationIndex == m_ReservedCargoResults.Count;

    public void DoPresentation(BuyoutItemInfo drawn, Action onFinish)
    {
        Log.Info($"Gacha Presentation : {drawn.gachaid}");
        m_OnFinishCallback = CloseLocker() ? onFinish : null;
        m_CurPresentationIndex = 0;
        m_ReservedCargoResults.Clear();
        m_ReservedCargoResults.AddRange(drawn.cargo_items ?? []);
        Run(Present(drawn));
    }

    public void CallFinishCallback()
    {
        Action? onFinish = m_OnFinishCallback;
        m_OnFinishCallback = null;
        m_CurPresentationIndex = 0;
        m_ReservedCargoResults.Clear();
        onFinish?.Invoke();
    }

    /// <summary>The crates are listed by name only; their contents reach the wallet with their own reveals.</summary>
    private static CargoOpenedResult Combine(BuyoutItemInfo drawn) => new()
    {
        cargoCoreID = BuyoutGachaDB.TryGet(drawn.gachaid, out BuyoutGachaData? row) ? row.PresentationAssetName : "",
        dropTableResult = new DropTableResult { cards = drawn.cards, items = drawn.items, cur_added = drawn.cur_added, cur = drawn.cur },
        cargoes = [.. (drawn.cargo_items ?? []).Select(static crate => new CargoOpenedResult { cargoCoreID = crate.cargoCoreID })],
    };

    /// <summary>What lies above it closes first.</summary>
    /// <returns>False if the player has left the locker before the draw came, and must not find it opening again.</returns>
    private static bool CloseLocker()
    {
        if (BuyoutGachaScreen.GetIfOpen() is not { } locker)
            return false;
        ScreenManager.Get().UnwindStackAbove(ScreenType.BuyoutGacha);
        locker.Close();
        return true;
    }

    private IEnumerator Present(BuyoutItemInfo drawn)
    {
        CargoManager? room = Modes.IsChanging ? null : CargoManager.Instance;
        if (drawn.cards?.Length > 0 || drawn.items?.Length > 0 || drawn.cur_added?.Any(static amount => amount > 0) == true)
            yield return Reveal(Combine(drawn), CargoPresentationType.BuyoutGacha);

        while (!IsFinalPresentation())
        {
            CargoOpenedResult crate = m_ReservedCargoResults[m_CurPresentationIndex++];
            crate.RerollEnabled = false;

            // Its own totals date from the middle of the draw.
            crate.dropTableResult?.cur = CurrencyManager.Instance.GetCurrencies();
            yield return Reveal(crate, CargoPresentationType.Normal);
        }

        // A player who has left the mode meanwhile must not find the locker opening in the new one.
        if (!room.Exists())
            m_OnFinishCallback = null;
        CallFinishCallback();
    }

    /// <summary>The crate itself may first wait until the player has closed a popup.</summary>
    private Wait Reveal(CargoOpenedResult result, CargoPresentationType type)
    {
        CargoManager? room = CargoManager.Instance;
        m_IsDisplaying = true;
        CargoManager.StartCargoSequence(SOURCE, result, () => m_IsDisplaying = false, type);
        return Wait.Until(() => !m_IsDisplaying || !room.Exists());
    }
}
