namespace Ironvale.Game.UI;

/// <summary>
/// Lets loot fly from a store to its counter: a handful for each share of the building that breaks, with what it has yielded, and a heap when
/// the store falls.
/// </summary>
internal sealed class LootFlights
{
    private const int SHARES = 5, HANDFUL = 3, HEAP = 8;

    /// <summary>In canvas units. An icon swells by a fifth on its way.</summary>
    private const float ICON_SIZE = 32;

    /// <summary>How far beside a store its yield rises, in halves of its width: its roof and its bar stay in view.</summary>
    private const float BESIDE = 2.2f;

    /// <summary>How many shares have left each store.</summary>
    private readonly Dictionary<ObjectiveBehaviour, int> m_Taken = [];

    /// <param name="counter">The icon of the counter, which bumps at each arrival.</param>
    public void Take(ObjectiveBehaviour store, CurrencyType currency, UIBaseAnimationHandler counter)
    {
        int taken = m_Taken.GetValueOrDefault(store);
        if (taken >= SHARES || store.GetUnit() is not { } unit || WorldUINotificationManager.Get() is not { } notifications)
            return;
        int broken = Maths.Cut(SHARES * (1 - unit.GetHealth().GetPercentage()));
        if (broken <= taken)
            return;
        m_Taken[store] = broken;
        int all = (int)BattleInitData.Get().GetCurrency(currency);
        float yield = store.GetShare() / SHARES;

        // The shared generator decides battles, which must not depend on what is only shown.
        ulong state = Rng.Shared.State;
        notifications.SpawnIconExplosion3D(
            unit.GetRootTransform(), (RectTransform)counter.Transform, SpriteLoader.GetCurrencyImage(currency), broken < SHARES ? HANDFUL : HEAP,
            () => counter.PlayAnimation(), null, ICON_SIZE);
        notifications.SpawnFloatingText(
            RaidLoot.GetWon(all, yield * broken) - RaidLoot.GetWon(all, yield * taken), SpriteLoader.GetCurrencyImage(currency), unit.GetRootTransform(),
            (Camera.Main?.Transform.Right ?? Vector3.Zero) * (-BESIDE * unit.GetExtents().X));
        Rng.Shared.State = state;
    }
}
