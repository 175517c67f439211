namespace Ironvale.Game;

/// <summary>Short notices that come and go.</summary>
public interface IToasts
{
    void Show(string description);
}
