namespace Ironvale.Rules;

/// <summary>A card that a player can take into battle or build; it has a faction and abilities.</summary>
public abstract class SquadData : CardData
{
    public Faction m_Faction;
    [CardLink(CardKinds.Ability, CardForm.Full)] public int[] m_AbilityIDs = [INVALID_ID, INVALID_ID, INVALID_ID, INVALID_ID];

    public bool HasAbilities() => m_AbilityIDs.AsSpan().ContainsAnyExcept(INVALID_ID);
}
