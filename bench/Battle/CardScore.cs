namespace Ironvale.Bench.Battle;

/// <summary>What one card did in one battle.</summary>
/// <param name="Card">Its name without the level.</param>
/// <param name="IsSpell">Spells cost no action points.</param>
/// <param name="Spent">Action points for a squad, casts for a spell; 0 for a summoned unit.</param>
/// <param name="Damage">Health and armour taken from defenders.</param>
/// <param name="Healing">Health and armour given to attackers.</param>
/// <param name="Silence">The share of its time on the field in which it had hit nobody for long.</param>
internal sealed record CardScore(string Card, bool IsSpell, int Spent, float Damage, float Healing, float Silence);
