/*
 * Adds a charge count to an owned spell, filled up by Init, overwritten by server records and
 * raised by one at each level-up.
 */
namespace Ironvale.Game;

/// <summary>An owned spell and its remaining charges.</summary>
public sealed class RosterSpell : RosterItem<SpellData>
{
    private int m_CurrentCharges = -1;

    public string GetChargeString => GetData().GetTextCharges(m_CurrentCharges);

    public override void Init(int id, int count)
    {
        base.Init(id, count);
        // GetMaxCharges would throw without a row, so the count then stays at -1.
        if (GetID() != CardData.INVALID_ID)
            m_CurrentCharges = GetMaxCharges();
    }

    public override void InitFromServer(CardUpdate update)
    {
        // While a resupply is queued, the local count stands.
        if (!ServerInterface.IsResupplyQueued)
            m_CurrentCharges = update.charges ?? 0;
    }

    public int GetCurrentCharges() => m_CurrentCharges;

    public int GetMaxCharges() => GetData().m_Charges;

    public bool HasMaxCharges() => m_CurrentCharges >= GetMaxCharges();

    /// <summary>
    /// A negative maximum always wins the Min, so a card with -1 stays at -1.
    /// </summary>
    public void AddCharge() => m_CurrentCharges = Math.Min(m_CurrentCharges + 1, GetMaxCharges());

    /// <summary>A card with endless charges keeps its negative count.</summary>
    public void SetCharges(int charges) => m_CurrentCharges = Math.Min(Math.Max(charges, 0), GetMaxCharges());

    protected override void OnLevelUp() => AddCharge();
}
