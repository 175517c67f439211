namespace Ironvale.Rules;

/// <summary>The sheets in which a card is looked up.</summary>
[Flags]
public enum CardKinds
{
    Soldier = 1,
    Building = 2,
    Spell = 4,
    Ability = 8,
    AnyUnit = Soldier | Building,
}
