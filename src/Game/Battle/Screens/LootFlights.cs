namespace Ironvale.Game.UI;

/// <summary>
/// Lets loot fly from a store to its counter: an icon for each share of the building that breaks, and a heap when it falls, with all that
/// the store has yielded.
/// </summary>
internal sealed class LootFlights
{
    private const int ICONS = 10, HEAP = 6;

    /// <summary>In canvas units. An icon swells by a fifth on its way, and must not hide the fight.</summary>
    private const float ICON_SIZE = 20;

    /// <summary>How many icons have left each store.</summary>
    private readonly Dictionary<ObjectiveBehaviour, int> m_Taken = [];

    /// <param name="counter">The icon of the counter, which bumps at each arrival.</param>
    public void Take(ObjectiveBehaviour store, CurrencyType currency, UIBaseAnimationHandler counter)
    {
        int taken = m_Taken.GetValueOrDefault(store);
        if (taken >= ICONS || store.GetUnit() is not { } unit || WorldUINotificationManager.Get() is not { } notifications)
            return;
        int broken = Maths.Cut(ICONS * (1 - unit.GetHealth().GetPercentage()));
        if (broken <= taken)
            return;
        m_Taken[store] = broken;
        int icons = broken < ICONS ? broken - taken : Math.Max(broken - taken, HEAP);

        // The shared generator decides battles, which must not depend on what is only shown.
        ulong state = Rng.Shared.State;
        notifications.SpawnIconExplosion3D(
            unit.GetRootTransform(), (RectTransform)counter.Transform, SpriteLoader.GetCurrencyImage(currency), icons,
            () => counter.PlayAnimation(), null, ICON_SIZE);
        if (broken == ICONS)
        {
            int yield = RaidLoot.GetWon((int)BattleInitData.Get().GetCurrency(currency), store.GetShare());
            notifications.SpawnFloatingText(yield, SpriteLoader.GetCurrencyImage(currency), unit.GetRootTransform());
        }

        Rng.Shared.State = state;
    }
}
