/*
 * Keeps the chosen card kind and announces each choice to its listeners. A click goes through
 * SetFilter, which stores the kind, selects its tab and then raises the event, so that a listener
 * calling GetFilter reads the new value.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A row of tabs that limits a list of cards to one kind.</summary>
public sealed class FilterButtons : Behaviour
{
    private CardFilter m_Selected;

    public event Action<CardFilter>? onFilterChanged;

    /// <summary>One tab for each <see cref="CardFilter"/>, in its order.</summary>
    [Authored] public Button[] Buttons { get; private set; } = [];

    public static bool FilterCard(CardFilter filter, CardData? row) => filter switch
    {
        CardFilter.All => true,
        CardFilter.Hero => row is SoldierData { m_Class: SoldierClass.Hero },
        CardFilter.Troop => row is SoldierData { m_Class: SoldierClass.Troop },
        CardFilter.Vehicle => row is SoldierData { m_Class: SoldierClass.Vehicle },
        _ => row is SpellData,
    };

    public CardFilter GetFilter() => m_Selected;

    public void SetFilter(CardFilter filter)
    {
        Filter(filter);
        onFilterChanged?.Invoke(m_Selected);
    }

    protected override void WhenCreated()
    {
        for (int i = 0; i < Buttons.Length; i++)
        {
            // The copy gives each handler its own kind; a captured i would have its final value in
            // all of them.
            var filter = (CardFilter)i;
            Buttons[i].Clicked.Add(() => SetFilter(filter));
        }

        // Selects the first tab without raising the event.
        Filter(CardFilter.All);
    }

    private void Filter(CardFilter filter)
    {
        m_Selected = filter;
        Buttons.ElementAtOrDefault((int)filter)?.Get<TabButton>()?.Select();
    }
}
