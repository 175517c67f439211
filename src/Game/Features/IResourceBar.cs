namespace Ironvale.Game;

/// <summary>One counter; what the player gets flies to its icon.</summary>
public interface IResourceBar
{
    RectTransform Icon { get; }

    /// <summary>Goes on to the present amount in so many steps; 0 shows it at once.</summary>
    void StartValueAnimation(int steps);

    /// <summary>The next step.</summary>
    void IncrementAnimation();
}
