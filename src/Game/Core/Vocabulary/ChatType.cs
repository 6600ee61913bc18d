/*
 * Tells kinds of chat message apart; an unset ChatData.Type reads as User.
 */
namespace Quorvane.Core;

public enum ChatType
{
    User = 0,
    System = 1,
    Admin = 2,
}
