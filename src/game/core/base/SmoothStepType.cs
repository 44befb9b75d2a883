namespace Cindervale;

