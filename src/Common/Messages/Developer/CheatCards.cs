namespace Ironvale.Messages;

public class CheatCards
{
    public CheatCard[] units = [];
}
