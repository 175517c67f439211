/*
 * Decides which of the ten resource bars are shown for a screen and where they sit. UseLayout
 * records the layout, closes an open tooltip and picks a case. The cases place bars through
 * Arrange, HideAlliance and HideEvents, which all end in SetCurrencyBarState, the one place that
 * toggles, reparents and orders a bar. Each supported case sets all ten bars, so nothing is left
 * over from the previous layout; a new case has to do the same.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Which counters each screen shows, and in which row and order. Hidden ones keep their position but take no space.</summary>
public sealed partial class ResourceCanvas
{
    /// <summary>
    /// Main comes first and is therefore the value CurrentLayout holds before any layout has been
    /// applied.
    /// </summary>
    public enum Layout
    {
        Main,
        Store,
        Unit,
        Mineral,
        ScoutScreen,
        AllianceStore,
        Diamonds,
        EventWithoutHardCurrency,
        EventWithHardCurrency,
        BattleRewards,
    }

    private static bool HasIntel => BraskUtil.PlayerHasIntel();

    public void UseLayout(Layout layout)
    {
        CurrentLayout = layout;
        // It would point at another counter now.
        if (Tooltip!.IsOpen())
            Tooltip.CloseTooltip();
        switch (layout)
        {
            case Layout.Main:
                SetupResourceBar();
                break;
            case Layout.Store:
                // Only this case also opens the canvas; the others just rearrange it.
                Open();
                Arrange((HardCurrencyBar, true), (SoftCurrencyBar, true), (OilCurrencyBar, true), (MetalCurrencyBar, true), (IntelCurrencyBar, HasIntel));
                HideAlliance();
                HideEvents();
                break;
            case Layout.Unit:
                Arrange((HardCurrencyBar, true), (SoftCurrencyBar, true), (MetalCurrencyBar, true), (OilCurrencyBar, false), (IntelCurrencyBar, false));
                HideAlliance();
                HideEvents();
                break;
            case Layout.Mineral:
                Arrange((HardCurrencyBar, true), (MetalCurrencyBar, true), (SoftCurrencyBar, false), (OilCurrencyBar, false), (IntelCurrencyBar, false));
                HideAlliance();
                HideEvents();
                break;
            case Layout.ScoutScreen:
                Arrange((OilCurrencyBar, false), (HardCurrencyBar, true), (MetalCurrencyBar, true), (SoftCurrencyBar, false), (IntelCurrencyBar, false));
                HideAlliance();
                HideEvents();
                break;
            case Layout.AllianceStore:
                // Sets the bar's icon, which Arrange doesn't do; Arrange then moves the bar to
                // second place in the first row.
                ShowAllianceCurrency();
                Arrange((HardCurrencyBar, true), (AllianceCurrencyBar, true), (SoftCurrencyBar, false), (MetalCurrencyBar, false), (OilCurrencyBar, false),
                    (IntelCurrencyBar, false));
                HideEvents();
                break;
            case Layout.Diamonds:
                Arrange((HardCurrencyBar, true), (AllianceCurrencyBar, false), (SoftCurrencyBar, false), (MetalCurrencyBar, false), (OilCurrencyBar, false),
                    (IntelCurrencyBar, false));
                HideEvents();
                break;
            // Both event layouts share one order and differ only in whether hard currency is
            // shown. The three numbered event currencies appear only while they are active.
            case Layout.EventWithoutHardCurrency or Layout.EventWithHardCurrency:
                Arrange(
                    (HardCurrencyBar, layout == Layout.EventWithHardCurrency), (PersistentEventCurrencyBar, true),
                    (EventCurrency01Bar, IsActive(CurrencyType.EventCurrency01)), (EventCurrency02Bar, IsActive(CurrencyType.EventCurrency02)),
                    (EventCurrency03Bar, IsActive(CurrencyType.EventCurrency03)),
                    (SoftCurrencyBar, false), (OilCurrencyBar, false), (MetalCurrencyBar, false), (IntelCurrencyBar, false));
                HideAlliance();
                break;
            case Layout.BattleRewards:
                UseBattleRewardLayout(intel: IsLoot(CurrencyType.Gold), oil: IsLoot(CurrencyType.Oil));
                break;
            default:
                // The bars stay as they were, though CurrentLayout already holds the unsupported
                // value.
                Log.Error($"Unsupported ResourceCanvas Layout: {layout}");
                break;
        }
    }

    /// <summary>The default layout of the base and the map.</summary>
    public void SetupResourceBar()
    {
        // Set here as well, because callers can reach this method without UseLayout.
        CurrentLayout = Layout.Main;
        Arrange((SoftCurrencyBar, true), (OilCurrencyBar, true), (MetalCurrencyBar, true));
        HideAlliance();
        HideEvents();
        // These two come after HideEvents, so they take places 0 and 1 in the second row, ahead of
        // the hidden event bars.
        SetCurrencyBarState(HasIntel, IntelCurrencyBar!, RowTwo!, 0);
        SetCurrencyBarState(true, HardCurrencyBar!, RowTwo!, 1);
    }

    /// <summary>A fourth counter goes into the second row, where it doesn't cover the stars.</summary>
    public void UseBattleRewardLayout(bool intel, bool oil)
    {
        Arrange((HardCurrencyBar, true), (MetalCurrencyBar, true), (OilCurrencyBar, oil), (AllianceCurrencyBar, false), (SoftCurrencyBar, false));
        // With oil shown, hard, metal and oil fill places 0 to 2 and intel starts the second row.
        // Without oil, intel takes place 2 in the first row, right after metal.
        SetCurrencyBarState(intel, IntelCurrencyBar!, oil ? RowTwo! : RowOne!, oil ? 0 : 2);
        HideEvents();
    }

    private static bool IsLoot(CurrencyType type) => BattleInitData.Get().GetCurrency(type) > 0;

    private static bool IsActive(CurrencyType type) => EventManager.EventCurrencyIsActive(type);

    /// <summary>Arranges the first row from left to right.</summary>
    private void Arrange(params ReadOnlySpan<(ResourceBar? Bar, bool Shown)> bars)
    {
        // A bar's position in the list becomes its child index, hidden bars included. In
        // ScoutScreen the hidden oil bar has 0, so hard currency gets 1 and metal 2, yet they
        // appear first and second.
        for (int i = 0; i < bars.Length; i++)
            SetCurrencyBarState(bars[i].Shown, bars[i].Bar!, RowOne!, i);
    }

    private void HideAlliance() => SetCurrencyBarState(false, AllianceCurrencyBar!, RowThree!, 0);

    private void HideEvents()
    {
        ResourceBar?[] bars = [PersistentEventCurrencyBar, EventCurrency01Bar, EventCurrency02Bar, EventCurrency03Bar];
        for (int i = 0; i < bars.Length; i++)
            SetCurrencyBarState(false, bars[i]!, RowTwo!, i);
    }

    private static void SetCurrencyBarState(bool shown, ResourceBar bar, Transform row, int childIndex)
    {
        bar.Object.Active = shown;
        if (bar.Transform.Parent != row)
        {
            Vector3 place = bar.Transform.LocalPosition;
            // The old local X and Z are put back after the move, and Y becomes 0 so that the bar
            // lines up with its new row.
            bar.Transform.SetParent(row, keepWorld: true);
            bar.Transform.LocalPosition = place with { Y = 0 };
        }

        // Has to follow the change of parent, since the index counts among the children of the
        // current row.
        bar.Transform.SiblingIndex = childIndex;
    }
}
